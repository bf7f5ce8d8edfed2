// Edits that began on a state which others may have changed since.
import { withEdit } from '#core/model/edits.ts';
import type { Doc, Joining, RecordType } from '#core/model/record.ts';
import { Refusal, unreadable } from './refusal.ts';

type Editable<T> = Joining & Pick<RecordType<T>, 'read' | 'body'>;
/** Reads fields on top of a state. */
type Lay<T> = (state: T, fields: Doc) => T;

/** What an edit makes of a record as it is by now; see `withEdit`. Refuses when others changed the same. */
export function edited<T extends object>(type: Editable<T>, now: T, sent: Doc, lay?: Lay<T>): T {
  const { state, refusal } = takenEdit(type, now, sent, lay);
  if (refusal) throw refusal;
  return state;
}

/** The same for what a phone sends by itself, with no form open: what nobody else changed is saved all the same. */
export function saveEdit<T extends object>(
  type: Editable<T>,
  now: T,
  sent: Doc,
  save: (state: T) => void,
  lay?: Lay<T>,
) {
  const { state, refusal } = takenEdit(type, now, sent, lay);
  save(state);
  if (refusal) throw refusal;
}

function takenEdit<T extends object>(
  type: Editable<T>,
  now: T,
  sent: Doc,
  lay: Lay<T> = (state, fields) => type.read({ ...state, ...fields }),
) {
  try {
    const { state, disputed } = withEdit(type, now, sent, lay);
    if (disputed.length === 0) return { state };
    const present = type.body(now);
    return { state, refusal: changedElsewhere(Object.fromEntries(disputed.map((name) => [name, present[name]]))) };
  } catch (error) {
    throw error instanceof TypeError ? unreadable(422) : error;
  }
}

export const changedElsewhere = (present: Doc) =>
  new Refusal(
    409,
    (t) =>
      t(
        'در این میان از جای دیگری هم تغییر کرده است. تغییر تو هنوز ذخیره نشده؛ اگر دوباره ذخیره کنی، جای آن را می‌گیرد.',
        'This was changed elsewhere in the meantime. Your change isn’t saved yet; if you save again, it replaces the other one.',
        'جرى تغيير هذا من مكان آخر في هذه الأثناء. لم يُحفظ تغييرك بعد؛ إذا حفظت مرة أخرى فسيحل محله.',
      ),
    { present },
  );
