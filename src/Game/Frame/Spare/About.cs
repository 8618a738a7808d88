// Spare parts: they work, but no window of the game uses them, and they are not the way to build one.
// They are for things that stand free in a scene, outside any window:
//
//   Placing/              ties an object to edges, grids and sizes, one way upright and another lying
//   Abilities/            lets it start late, spin, end by itself or draw a line
//   Words/                texts and pictures with a size and a language of their own
//   Alerts                a message of any two texts, a cover that says that the game rests, windows off the stack or behind a closed gate
//   SpareSounds           taps and music with a clip of the caller's
//   PopUpTrasitionAnim    a grand entrance, for a popup that is put together by hand
//
// A window says what is on its sheet, is placed by Popup or by its own Arrange, and speaks through Words: see QuitGamePopup.
// A part that finds a user moves out of this folder.
