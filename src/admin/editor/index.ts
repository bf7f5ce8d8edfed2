// What the editors of the office's long texts share.
export type { EditorState, Written } from './logic/text-editor.ts';
export { TextEditor } from './logic/text-editor.ts';
export { useSaveKey } from './use-save-key.ts';
export { useEditorState, useTextEditor } from './use-text-editor.ts';
export { RecoveryBanner } from './views/recovery-banner.tsx';
export { SaveStatusBar } from './views/save-status-bar.tsx';
