// What the sheets of an article's editor work on.
import type { TextEditor } from '#admin/editor/index.ts';
import type { Article } from '#core/model/records/article.ts';
import { tr } from '#core/state/language.ts';
import type { MarkdownEditor } from '#core/ui/editor/markdown-field.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { writeFirst } from './texts.ts';

export interface Desk {
  readonly editor: TextEditor<Article>;
  /** The field of the text, while the page is open. */
  readonly field: () => MarkdownEditor | null;
}

/**
 * A picture needs an article that the server knows, and no more: to save one that is out would publish what is being written.
 * Gives its id.
 */
export async function savedOnce({ editor }: Desk): Promise<string | undefined> {
  if (!editor.state.record && !(await editor.save())) {
    const { canBeSaved, saveError } = editor.state;
    if (saveError && canBeSaved) showErrorToast(saveError);
    else showToast({ kind: 'info', title: tr(...writeFirst) });
  }
  return editor.state.record?.id;
}
