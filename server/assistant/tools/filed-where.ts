// "دسته‌ی «کلاس زبان» دیروز چیست؟": under what an entry was filed.
import { startOfDay } from '#core/model/day-number.ts';
import { matchNames } from '#core/model/filing/suggest-from-names.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { isFiller } from '../lexicon/read.ts';
import { meaningsOf } from '../lexicon/same-words.ts';
import type { Answer } from '../tool.ts';
import type { Period } from '../words/spans.ts';
import { wordsOf } from '../words/spelling.ts';
import { categoryName } from './movements/naming.ts';
import { lineOf } from './spending.ts';
import { readingsOf } from './title-runs.ts';

/**
 * Days to look back when the question names no time; an entry older than this counts as not
 * recorded.
 */
const longAgo = 400;

/** Where everybody would look for it. */
function placeFor({ categories }: Basis, title: string): string | undefined {
  const all = [...categories.values()].filter(({ type }) => type === 'hazine');
  const said = wordsOf(title).map(({ word }) => word);
  const [match] = matchNames(all, { kind: 'hazine', title }, said, readingsOf);
  // A score of exactly 2 is still too weak, as only a higher one names a category. On undefined,
  // filedWhere falls through to saying that nothing is recorded.
  return match && match.score > 2 ? categories.get(match.id)?.name : undefined;
}

export function filedWhere(basis: Basis, name: string, at: Period | undefined): Answer {
  const { t, db, owner, now } = basis;
  const { from, to } = at ?? { from: startOfDay(now, -longAgo), to: startOfDay(now, 1) };
  const said = wordsOf(name).flatMap(({ word }) => (isFiller(word) ? [] : [meaningsOf(word)]));
  // Each word of the name must share a form with the title, in whatever order, and further words
  // in the title do no harm: a name of two words matches a title of five that holds both. The
  // length test matters because every() is true for an empty list, so a name made only of fillers
  // would match the first entry.
  const isCalled = (title: string): boolean => {
    const own = new Set(wordsOf(title).flatMap(({ word }) => meaningsOf(word)));
    return said.length > 0 && said.every((forms) => forms.some((form) => own.has(form)));
  };
  // When several entries bear the name, the order of transactionsBetween decides which one is
  // told.
  const one = transactionsBetween(db, owner, from, to).find(({ description }) => isCalled(description ?? ''));
  // A place is guessed only when no time was named; with one, the answer keeps to what was
  // recorded then.
  const place = one || at ? undefined : placeFor(basis, name);
  if (place)
    return {
      text: t(
        `«${name}» هنوز ثبت نشده؛ جایش در دسته‌ی «${place}» است.`,
        `“${name}” is not recorded yet; it belongs in the category “${place}”.`,
        `«${name}» غير مسجّل بعد؛ مكانه فئة «${place}».`,
      ),
    };
  if (!one) {
    const day = at ? `${at.name} ` : '';
    return { text: t(`${day}«${name}» ثبت نشده است.`, `“${name}” is not recorded.`, `«${name}» غير مسجّل.`) };
  }
  const category = categoryName(basis, one.categoryId);
  return {
    text: t(
      `در دسته‌ی «${category}» است: ${lineOf(basis, one)}.`,
      `It is in the category “${category}”: ${lineOf(basis, one)}.`,
      `في فئة «${category}»: ${lineOf(basis, one)}.`,
    ),
    about: [one.id],
    links: [
      { title: t('باز کردن', 'Open it', 'فتحها'), route: `/app/transactions?open=${encodeURIComponent(one.id)}` },
    ],
  };
}
