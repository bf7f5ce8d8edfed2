// "داداشم دو تومنی را که ازم گرفته بود پس داد": nobody wrote that loan down, and its return is money all the same.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { defaultCategoryFor } from '#core/model/misc-category.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { words } from '#core/model/words.ts';
import type { Named } from '../household.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';
import { categoryName } from './movements/naming.ts';
import { field, halfDay, momentOf } from './proposing.ts';
import { transferDraft } from './transfer.ts';

/**
 * The return of a loan that is not in the books. `isIn` is true when the money came in and false
 * when it was paid back to the other one; `account` is undefined when none was named.
 */
interface Returned {
  readonly who: string;
  readonly isIn: boolean;
  readonly rials: number;
  readonly account: Pick<Named, 'id' | 'name'> | undefined;
}

/** "دیشب … که هفته‌ی پیش گرفته بود": of the days that were told, the one on which it came back. */
function dayOf(question: Question): Date {
  const { basis, reading } = question;
  // Days still to come are passed over, since money that came back did so already. The first
  // remaining day in the order of the reading is taken.
  const day = reading.times.find(({ period }) => period.kind === 'day' && +period.from <= basis.now);
  // Half a day after the start of that day, but not later than now: yesterday becomes noon, and
  // today at nine in the morning stays nine.
  const told = day && Math.min(+day.period.from + halfDay, basis.now);
  // momentOf() goes first; the day found above helps only when it gives nothing, and the present
  // moment is the last resort.
  return momentOf(question) ?? new Date(told ?? basis.now);
}

export function returnOfUnknown(question: Question, { who, isIn, rials, account }: Returned): Answer {
  const { basis } = question;
  const { t, language, categories, money } = basis;
  const kind = isIn ? 'daramad' : 'hazine';
  // The default category is picked only among those of the right kind. If there is none,
  // categoryId stays undefined and the draft goes out without a category.
  const ofKind = [...categories.values()].filter(({ type }) => type === kind);
  const categoryId = defaultCategoryFor(ofKind, kind)?.id;
  const at = dayOf(question);
  // "امیر ۵ تومن به من داد": nobody lends at home.
  const accountOf = (owner: string) =>
    owner
      ? basis.recordsOf('hesab-banki', HesabBanki).find(({ name }) => name.split(/\s+/).includes(owner))
      : undefined;
  // Only incoming money is checked against the household. The name must be a whole word of the
  // account's name, so "امیر" fits "حساب امیر" but not "حساب امیرعلی".
  const from = isIn ? accountOf(who) : undefined;
  const isMember = from !== undefined;
  // An account that was named goes before the speaker's own, which is found by name in the same
  // way.
  const to = account ?? accountOf(question.speaker);
  // Between members the money is not called a loan. This description is still used when no second
  // account is found and the money is drafted as income.
  const description = isMember
    ? t(`پول ${who}`, `Money of ${who}`, `مال ${who}`)
    : isIn
      ? t(`پس گرفتن قرض از ${who}`, `Loan returned by ${who}`, `استرداد قرض من ${who}`)
      : t(`پس دادن قرض به ${who}`, `Loan paid back to ${who}`, `ردّ قرض إلى ${who}`);
  question.takeAll();
  // With two different own accounts the money only changes places, so it becomes a transfer and
  // neither income nor expense.
  if (from && to && from.id !== to.id) return transferDraft(basis, { from, to, amount: rials }, at);
  // Proposes a transaction and says why. Its accountId is only the account that was named; the one
  // found through the speaker serves the transfer above and is not put in here unasked.
  return {
    text: isIn
      ? t(
          `از «${who}» طلبی ثبت نشده است، پس این پول را درآمد نوشتم. اگر درست است تأیید کن.`,
          `Nothing is recorded that “${who}” owes you, so I prepared this as money that came in. Confirm it if it is right.`,
          `لا دين مسجلًا على «${who}»، فجهّزت هذا المال واردًا. أكّده إن كان صحيحًا.`,
        )
      : t(
          `به «${who}» بدهی‌ای ثبت نشده است، پس این پول را خرج نوشتم. اگر درست است تأیید کن.`,
          `No debt to “${who}” is recorded, so I prepared this as an expense. Confirm it if it is right.`,
          `لا دين مسجلًا لـ«${who}»، فجهّزت هذا المال مصروفًا. أكّده إن كان صحيحًا.`,
        ),
    action: {
      type: 'create_transaction',
      summary: money.ofRials(rials),
      payload: { amount: rials, kind, categoryId, accountId: account?.id, dateIso: at.toISOString(), description },
      fields: [
        ...field(t('بابت', 'For', 'مقابل'), description),
        ...field(t(...words.category), categoryId && categoryName(basis, categoryId)),
        ...field(t('حساب', 'Account', 'الحساب'), account?.name),
        ...field(t('روز', 'Day', 'اليوم'), formatJalaliDateLong(at, language)),
      ],
    },
  };
}
