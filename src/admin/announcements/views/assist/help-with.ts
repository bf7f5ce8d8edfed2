// Asks for help with an announcement and puts what was chosen where it belongs. Each of it can be taken back.
import {
  offerOld,
  replaceAll,
  replaceKept,
  sayLost,
  sayWritten,
  type TextEditor,
  wordsIn,
} from '#admin/editor/index.ts';
import { insertBlock, type TextCommand } from '#core/model/markdown-editing.ts';
import type { Announcement } from '#core/model/records/announcement.ts';
import type { MarkdownEditor } from '#core/ui/editor/markdown-field.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { openModels } from '../models/open-models.tsx';
import { type Chosen, openAssist } from './assist-sheet.tsx';

/**
 * The editor and the field are two ways to the same draft: title and summary are written through
 * change, the message through commands run in the field.
 */
interface Desk {
  readonly editor: TextEditor<Announcement>;
  readonly change: (changes: Partial<Announcement>) => void;
  /** The field of the message. */
  readonly field: MarkdownEditor;
  readonly maySetUp: boolean;
}

/**
 * The selection is taken before the sheet opens, because the answer may come much later, and is
 * handed on to be compared with the field as it is then. Closing the sheet without an answer
 * changes nothing.
 */
export async function helpWith(desk: Desk) {
  const { editor, field, maySetUp } = desk;
  const { draft } = editor.state;
  const kept = field.selected;
  const chosen = await openAssist({ draft, selected: wordsIn(kept), maySetUp });
  if (chosen === 'settings') await openModels();
  else if (chosen) put(desk, chosen, kept);
}

/**
 * The draft is read again here, after the wait, so that taking back restores what stood just
 * before this change and not what stood when the sheet opened. For 'everything' one offer brings
 * back title and message together; without a suggested title the present one stays and only the
 * message is replaced.
 */
function put({ editor, change, field }: Desk, { place, title, text }: Chosen, kept: MarkdownEditor['selected']) {
  const { draft } = editor.state;
  const write = (command: TextCommand) => {
    field.run(command);
    sayWritten();
  };
  tick('light');
  switch (place) {
    case 'title':
      change({ title: text });
      return offerOld(() => change({ title: draft.title }));
    case 'summary':
      change({ summary: text });
      return offerOld(() => change({ summary: draft.summary }));
    case 'everything':
      field.run(replaceAll(text));
      if (!title) return sayWritten();
      change({ title });
      return offerOld(() => change({ title: draft.title, message: draft.message }));
    case 'text':
      return write(replaceAll(text));
    case 'caret':
      // Moving the start to the end empties the selection, so the block goes in behind the
      // selected words instead of over them: 5 to 9 becomes 9 to 9.
      return write((value) => insertBlock(text)({ ...value, from: value.to }));
    case 'selection': {
      // When replaceKept gives no command, nothing is written and the user is told so.
      const command = replaceKept(kept, field.selected.text, text);
      return command ? write(command) : sayLost();
    }
  }
}
