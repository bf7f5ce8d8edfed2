// Asks what to do with a record of a list, as far as the role allows it.
import { words } from '#core/model/words.ts';
import { tr } from '#core/state/language.ts';
import { tick } from '../theme/motion.ts';
import { type ChoiceOption, showActionSheet } from './action-sheet.tsx';

export interface EditOrDelete {
  title: string;
  mayEdit: boolean;
  mayDelete: boolean;
}

type Action = 'edit' | 'delete';

export function askEditOrDelete({ title, mayEdit, mayDelete }: EditOrDelete): Promise<Action | undefined> {
  tick();
  const edit: ChoiceOption<Action> = { key: 'edit', label: tr(...words.edit), icon: 'edit' };
  const remove: ChoiceOption<Action> = {
    key: 'delete',
    label: tr(...words.delete),
    icon: 'delete_outline',
    tone: 'danger',
  };
  return showActionSheet({ title, options: [...(mayEdit ? [edit] : []), ...(mayDelete ? [remove] : [])] });
}
