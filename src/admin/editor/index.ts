// What the editors of the office's long texts share, with the help that language models give in them.

export { AskButton } from './assist/ask-button.tsx';
export { replaceAll, replaceKept, wordsIn } from './assist/kept-selection.ts';
export { offerOld, sayLost, sayWritten } from './assist/told.ts';
export { type LongRequest, useLongRequest, useSecondsSince } from './assist/use-long-request.ts';
export { Waiting } from './assist/waiting.tsx';
export type { EditorState, Written } from './logic/text-editor.ts';
export { TextEditor } from './logic/text-editor.ts';
export { asWritten } from './models/as-written.ts';
export { KeyField, noKeyTyped, sentKey, type TypedKey } from './models/key-field.tsx';
export { ModelList } from './models/model-list.tsx';
export { ModelNote } from './models/model-note.tsx';
export { type ModelTest, ModelTests } from './models/model-tests.tsx';
export { sendsKept } from './send-kept.ts';
export { onlyPublishers } from './texts.ts';
export { useSaveKey } from './use-save-key.ts';
export { useEditorState, useTextEditor } from './use-text-editor.ts';
export { EditorNotes } from './views/editor-notes.tsx';
export { SaveStatusBar } from './views/save-status-bar.tsx';
