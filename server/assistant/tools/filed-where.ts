// "دسته‌ی «کلاس زبان» دیروز چیست؟": under what an entry was filed.
import { startOfDay } from '#core/model/day-number.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { isFiller } from '../lexicon/read.ts';
import { meaningsOf } from '../lexicon/same-words.ts';
import type { Answer } from '../tool.ts';
import { wordsOf } from '../words/spelling.ts';
import type { Period } from '../words/times.ts';
import { categoryName } from './movements/naming.ts';
import { lineOf } from './spending.ts';

const longAgo = 400;

export function filedWhere(basis: Basis, name: string, at: Period | undefined): Answer {
  const { t, db, owner, now } = basis;
  const { from, to } = at ?? { from: startOfDay(now, -longAgo), to: startOfDay(now, 1) };
  const said = wordsOf(name).flatMap(({ word }) => (isFiller(word) ? [] : [meaningsOf(word)]));
  const isCalled = (title: string): boolean => {
    const own = new Set(wordsOf(title).flatMap(({ word }) => meaningsOf(word)));
    return said.length > 0 && said.every((forms) => forms.some((form) => own.has(form)));
  };
  const one = transactionsBetween(db, owner, from, to).find(({ description }) => isCalled(description ?? ''));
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
