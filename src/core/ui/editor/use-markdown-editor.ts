import { useRef, useState } from 'react';
import { insertLink } from '#core/model/markdown-editing.ts';
import { askForLink, type LinkPlaces } from './link-sheet.tsx';
import type { MarkdownEditor, UndoSteps } from './markdown-field.tsx';

/** Joins the field of a long text with the buttons above it: each gets its props from here. */
export function useMarkdownEditor(places?: LinkPlaces) {
  const editor = useRef<MarkdownEditor>(null);
  const [steps, setSteps] = useState<UndoSteps>({ canUndo: false, canRedo: false });
  const onLink = async () => {
    const link = await askForLink({ ...places, label: editor.current?.selectedText ?? '' });
    if (link) editor.current?.run(insertLink(link.label, link.address));
  };
  const onSteps = (next: UndoSteps) =>
    (next.canUndo !== steps.canUndo || next.canRedo !== steps.canRedo) && setSteps(next);
  return {
    editor,
    toolbar: { editor: () => editor.current, onLink, steps },
    field: { onLink, onSteps, ref: editor },
  };
}
