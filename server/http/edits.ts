// Edits that began on a state which others may have changed since.
import { withEdit } from '#core/model/edits.ts';
import type { Doc, RecordType } from '#core/model/record.ts';
import { Refusal, unreadable } from './refusal.ts';

/**
 * What an edit makes of a record as it is by now; see `withEdit`. Refuses when others changed the same.
 * @param lay reads fields on top of a state
 */
export function edited<T extends object>(
  type: RecordType<T>,
  now: T,
  sent: Doc,
  lay = (state: T, fields: Doc): T => type.read({ ...state, ...fields }),
): T {
  try {
    const { state, disputed } = withEdit(type, now, sent, lay);
    if (disputed.length === 0) return state;
    const present = type.body(now);
    throw changedElsewhere(Object.fromEntries(disputed.map((name) => [name, present[name]])));
  } catch (error) {
    throw error instanceof TypeError ? unreadable(422) : error;
  }
}

const changedElsewhere = (present: Doc) =>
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
