// Asks for help with an announcement and puts what was chosen where it belongs. Each of it can be taken back.
import { replaceAll, replaceKept, type TextEditor, wordsIn } from '#admin/editor/index.ts';
import { insertBlock, type TextCommand } from '#core/model/markdown-editing.ts';
import type { Announcement } from '#core/model/records/announcement.ts';
import { tr } from '#core/state/language.ts';
import type { MarkdownEditor } from '#core/ui/editor/markdown-field.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { openModels } from '../models/open-models.tsx';
import { type Chosen, openAssist } from './assist-sheet.tsx';

interface Desk {
  readonly editor: TextEditor<Announcement>;
  readonly change: (changes: Partial<Announcement>) => void;
  /** The field of the message. */
  readonly field: MarkdownEditor;
  readonly maySetUp: boolean;
}

export async function helpWith(desk: Desk) {
  const { editor, field, maySetUp } = desk;
  const { draft } = editor.state;
  const kept = field.selected;
  const chosen = await openAssist({ draft, selected: wordsIn(kept), maySetUp });
  if (chosen === 'settings') await openModels();
  else if (chosen) put(desk, chosen, kept);
}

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
      return offerOld({ title: draft.title }, change);
    case 'summary':
      change({ summary: text });
      return offerOld({ summary: draft.summary }, change);
    case 'everything':
      field.run(replaceAll(text));
      if (!title) return sayWritten();
      change({ title });
      return offerOld({ title: draft.title, message: draft.message }, change);
    case 'text':
      return write(replaceAll(text));
    case 'caret':
      return write((value) => insertBlock(text)({ ...value, from: value.to }));
    case 'selection': {
      const command = replaceKept(kept, field.selected.text, text);
      return command ? write(command) : sayLost();
    }
  }
}

const sayWritten = () =>
  showToast({
    kind: 'success',
    icon: 'auto_awesome',
    title: tr(
      'اعمال شد؛ با «واگرد» در نوارابزار برمی‌گردد.',
      'Applied; use Undo in the toolbar to revert.',
      'تم التطبيق؛ يمكنك التراجع من شريط الأدوات.',
    ),
  });

/** The undo of the toolbar belongs to the message alone. */
const offerOld = (old: Partial<Announcement>, change: Desk['change']) =>
  showUndoMessage({
    text: tr('اعمال شد', 'Applied', 'تم التطبيق'),
    icon: 'auto_awesome',
    tone: 'success',
    onAction: () => change(old),
  });

const sayLost = () =>
  showToast({
    kind: 'warning',
    title: tr(
      'متن انتخاب‌شده در این میان عوض شده است؛ چیزی تغییر نکرد.',
      'The selected text was changed in the meantime; nothing was replaced.',
      'تغيّر النص المحدد في هذه الأثناء؛ لم يُستبدل شيء.',
    ),
  });
