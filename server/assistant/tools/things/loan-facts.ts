// Of a loan or of what is paid off month by month: the day, what is left and what is paid, and whether the last one came.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { installmentPaidRatio, isSettled, planPaid, planRemaining, planTotal } from '#core/model/installments/plan.ts';
import { formatJalaliDateShort, toJalali, type When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { duesUntil } from '../../once.ts';
import type { Period } from '../../words/spans.ts';
import { inRialsOf } from '../due-query.ts';
import type { Fact, Thing } from './thing.ts';

/**
 * Turns one installment plan into a `Thing`: its title, its route, its prices and the facts that
 * can be told of it, each under the pattern of words that asks for it. The dues, the last payment
 * and the sums are worked out once at the top and shared by the closures, which put their
 * sentences together when a fact is asked for. `findLoan` calls it for each plan it means, and
 * `Said` carries how the question was put, which adds some facts and rewords others. `factsOf`
 * walks the list from the top and spends words as it goes, so the order of the facts is part of
 * their meaning.
 */
const farAhead = 730;

/**
 * Filled by `howSaid` from the question as a whole, so all plans found for one question share it;
 * `findLoan` adds `by`, and does so just for a question about the end with a single period that
 * runs past now.
 */
export interface Said {
  /** "قسط", and not the whole loan. */
  readonly isInstallment: boolean;
  /** "ماهی چنده" */
  readonly isMonthly: boolean;
  /**
   * Whether something is done is being asked, so the facts that answer with yes or no join the
   * list.
   */
  readonly isAsked: boolean;
  /** "تا چه زمانی" */
  readonly isUntil: boolean;
  /** It was spoken of before. */
  readonly isMore: boolean;
  /** "تا عید تمام می‌شود؟" */
  readonly by?: Period | undefined;
}

export function loanOf(
  basis: Basis,
  plan: Aghsat,
  { isInstallment, isMonthly, isAsked, isMore, isUntil, by }: Said,
): Thing {
  const { t, money, now, language, recordsOf } = basis;
  const { title } = plan;
  // Gives text in the currency of the plan, for sentences only; figures that are added or compared
  // go through `inRials`.
  const own = (amount: number) => money.own(amount, plan.currencyId);
  const dayOf = (at: When) => formatJalaliDateShort(at, now, language);
  // `duesUntil` brings dues of other kinds too, so both kind and id have to match. `next`, `each`
  // and `last` below count on their coming in order of date; nothing here sorts them.
  const dues = duesUntil(basis, startOfDay(now, farAhead)).filter(
    ({ kind, id }) => kind === 'aghsat' && id === plan.id,
  );
  // Whole days are compared, so what is due today is not late yet.
  const late = dues.filter(({ date }) => dayNumber(date) < dayNumber(now));
  // With dues on days 100, 130 and 160 and today 120, this is the one of day 130. If today were
  // 200, all would be late and the oldest, of day 100, would be told.
  const next = dues.find((due) => !late.includes(due)) ?? late[0];
  // The first due, late or not, stands for the size of one installment.
  const [each] = dues;
  // The newest payment by date, undefined if nothing was paid. Items without a date are dropped
  // first, which is what makes the `!` below hold, and `toSorted` leaves the items of the plan in
  // their order.
  const lastPaid = plan.items
    .filter(({ tarikhPardakht }) => tarikhPardakht)
    .toSorted((a, b) => Date.parse(b.tarikhPardakht!) - Date.parse(a.tarikhPardakht!))[0];
  const [left, paid, total] = [own(planRemaining(plan)), own(planPaid(plan)), own(planTotal(plan))];
  const isOver = isSettled(plan);
  const done = t(`«${title}» تمام شده است.`, `“${title}” is paid off.`, `«${title}» سُدّد بالكامل.`);
  // Wraps a fact that makes sense only while something is left: for a settled plan the same words
  // get the sentence that it is paid off. The check runs when the fact is told.
  const ifOpen = (tell: () => string | undefined) => () => (isOver ? done : tell());
  // Day of the Jalali month, whatever the language of the answer. Undefined without a due, and
  // then `monthly` tells nothing and its words stay free for other facts.
  const day = next ? toJalali(next.date).day : undefined;
  const account = recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === plan.hesabBankiId);
  const interest = readAmount(plan.aghsatBanki?.soodDarsad);
  const count = plan.tedadAghsatPardakhtShode;
  const lent = readAmount(plan.aghsatBanki?.mablaghVam);
  // With 100 million lent and 130 million to pay in all, this is 30 million. Where the lent sum is
  // not above zero, or the total does not exceed it, the sentence about interest leaves this part
  // out.
  const allInterest = lent > 0 && planTotal(plan) > lent ? own(planTotal(plan) - lent) : '';
  const wasPaid = () => {
    // Having no payment is an answer too: a text is told and the words count as answered.
    if (!lastPaid)
      return t(
        `هنوز قسطی از «${title}» ثبت نشده است.`,
        `No installment of “${title}” is recorded yet.`,
        `لم يُسجَّل أي قسط من «${title}» بعد.`,
      );
    const [sum, at] = [own(readAmount(lastPaid.mablagh)), dayOf(lastPaid.tarikhPardakht!)];
    const isNow = toJalali(lastPaid.tarikhPardakht!).month === toJalali(now).month;
    const answer = isNow
      ? t(
          `بله، قسط «${title}» ${at} پرداخت شد: ${sum}.`,
          `Yes, the installment of “${title}” was paid on ${at}: ${sum}.`,
          `نعم، دُفع قسط «${title}» في ${at}: ${sum}.`,
        )
      : t(
          `قسط این ماه «${title}» هنوز ثبت نشده؛ آخرین قسط ${at} بود: ${sum}.`,
          `This month’s installment of “${title}” is not recorded yet. The last one was on ${at}: ${sum}.`,
          `قسط هذا الشهر من «${title}» لم يُسجَّل بعد؛ آخر قسط كان في ${at}: ${sum}.`,
        );
    return answer;
  };
  // Where `inRialsOf` gives nothing the figure becomes 0 and not undefined, so `told` and
  // `confirmed` still treat the fact as one that holds a sum.
  const inRials = (amount: number) => inRialsOf(basis)(amount, plan.currencyId) ?? 0;
  const last = dues.at(-1);
  // Late installments are counted too, since they are still to be paid.
  const steps = dues.length;
  // Not wrapped in `ifOpen`, as a question of whether it is over wants its answer to open with yes
  // or no.
  const wasSettled = () => {
    if (isOver)
      return t(`بله، «${title}» تمام شده است.`, `Yes, “${title}” is paid off.`, `نعم، «${title}» سُدّد بالكامل.`);
    // Open, but with no due in the span looked at: there is no count or last day to tell, so the
    // sum stands alone.
    if (!last)
      return t(
        `نه، ${left} از «${title}» مانده است.`,
        `No, ${left} of “${title}” is left.`,
        `لا، بقي ${left} من «${title}».`,
      );
    const end = dayOf(last.date);
    return t(
      `نه، ${steps} قسط از «${title}» مانده است: ${left}. آخرین قسط ${end} است.`,
      `No, ${steps === 1 ? '1 installment' : `${steps} installments`} of “${title}” ${steps === 1 ? 'is' : 'are'} left: ${left}. The last one is on ${end}.`,
      `لا، بقي ${steps} أقساط من «${title}»: ${left}. آخر قسط في ${end}.`,
    );
  };
  const endsBy = () => {
    if (!by || !last) return;
    // The end of the period is not part of it: if `by.to` falls on day 500, a last installment on
    // day 499 is in time and one on day 500 is not.
    const isThen = dayNumber(last.date) < dayNumber(by.to);
    const end = dayOf(last.date);
    return [
      isThen ? t('بله.', 'Yes.', 'نعم.') : t('نه.', 'No.', 'لا.'),
      t(
        `آخرین قسط «${title}» ${end} است.`,
        `The last installment of “${title}” is on ${end}.`,
        `آخر قسط من «${title}» في ${end}.`,
      ),
    ].join(' ');
  };
  const monthly = ifOpen(() =>
    day === undefined
      ? undefined
      : t(
          `قسط «${title}» روز ${day} هر ماه است.`,
          `The installment of “${title}” is due on day ${day} of each month.`,
          `قسط «${title}» في اليوم ${day} من كل شهر.`,
        ),
  );
  // `factsOf` offers words to these from top to bottom, so moving a broad pattern up lets it take
  // words that a narrower one below needs. A third member is the same figure in rials: `told` adds
  // or compares it across plans and `confirmed` holds a spoken amount against it. A fact without
  // one takes no part in either.
  const facts: readonly Fact[] = [
    ...(by ? ([['ends/last ?ends ?last ?may ?does ?can ?next', ifOpen(endsBy)]] as const) : []),
    ['monthDay ?aMonth ?may ?must', monthly],
    ['when aMonth ?must', monthly],
    [
      'since ?paid ?does ?own ?may',
      () => {
        // The recorded first due date goes before payments. Otherwise the earliest payment is
        // used: empty dates are removed, as they would sort first, and the rest are compared as
        // text, which is the order of time for dates in ISO form.
        const first =
          plan.aghsatBanki?.tarikhAvalinSarresid ??
          plan.items
            .map(({ tarikhPardakht }) => tarikhPardakht ?? '')
            .filter(Boolean)
            .sort()[0];
        return first
          ? t(
              `اولین قسط «${title}» ${dayOf(first)} بود.`,
              `The first installment of “${title}” was on ${dayOf(first)}.`,
              `كان أول قسط من «${title}» في ${dayOf(first)}.`,
            )
          : undefined;
      },
    ],
    [
      'lender ?got ?loanTaken ?took ?own',
      () =>
        account
          ? t(
              `بانک «${title}» ثبت نشده است؛ قسطش از «${account.name}» می‌رود.`,
              `The bank of “${title}” is not recorded; it is paid from “${account.name}”.`,
              `بنك «${title}» غير مسجل؛ يُدفع من «${account.name}».`,
            )
          : undefined,
    ],
    [
      'account/where ?account ?which ?where ?paid ?does ?missing !sum !own',
      () =>
        account &&
        t(
          `قسط «${title}» از «${account.name}» می‌رود.`,
          `“${title}” is paid from “${account.name}”.`,
          `يُدفع «${title}» من «${account.name}».`,
        ),
    ],
    [
      'share paid/came/gaveBack ?paid ?came ?sum',
      () => {
        // `formatPercent` takes a percentage and not a ratio, so 0.25 goes in as 25; the interest
        // below is handed over as it is recorded.
        const part = formatPercent(installmentPaidRatio(plan) * 100, language);
        return t(`${part} «${title}» پرداخت شده است.`, `${part} of “${title}” is paid.`, `دُفع ${part} من «${title}».`);
      },
    ],
    [
      'profit/share ?sum ?does ?paid ?last ?total ?own',
      () =>
        interest > 0
          ? t(
              `سود «${title}» سالی ${formatPercent(interest, language)} است${allInterest && `، روی هم ${allInterest}`}.`,
              `“${title}” costs ${formatPercent(interest, language)} a year${allInterest && `, ${allInterest} in all`}.`,
              `فائدة «${title}» ${formatPercent(interest, language)} سنويًا${allInterest && `، ${allInterest} إجمالًا`}.`,
            )
          : t(
              `سودی برای «${title}» ثبت نشده است.`,
              `No interest is recorded for “${title}”.`,
              `لا فائدة مسجلة لـ«${title}».`,
            ),
    ],
    [
      'paid/came/gaveBack howMany !sum !when !last !next !left !stepsLeft !must',
      () =>
        t(
          `${count} قسط از «${title}» پرداخت شده است.`,
          `${count} installments of “${title}” are paid.`,
          `دُفعت ${count} أقساط من «${title}».`,
        ),
    ],
    // "چند تا دادیم چند تا مونده"
    [
      'howMany paid/came/gaveBack/gave left ?sum ?count !when !last !next !stepsLeft !must !aMonth',
      ifOpen(() =>
        t(
          `از «${title}» ${count} قسط پرداخت شده و ${steps} قسط مانده است: ${left}.`,
          `${count} installments of “${title}” are paid and ${steps} are left: ${left}.`,
          `دُفعت ${count} أقساط من «${title}» وبقي ${steps}: ${left}.`,
        ),
      ),
    ],
    [
      `howMany/count/stepsLeft left/stepsLeft${isMore ? '/howMany' : ''} ?came ?gaveBack ?must ?may ?stepsLeft ?count ?howMany ?sum ?own ?paid ?aMonth !ends`,
      ifOpen(() =>
        t(
          `${dues.length} قسط از «${title}» مانده است: ${left}.`,
          `${dues.length} installments of “${title}” are left: ${left}.`,
          `بقي ${dues.length} أقساط من «${title}»: ${left}.`,
        ),
      ),
    ],
    ...(isAsked && !isUntil
      ? ([['wholly/ends ?gaveBack ?paid ?or ?not ?left !when !sum !howMany', wasSettled]] as const)
      : []),
    [
      'paid/came/gaveBack sum/count/howMany ?howMany ?owing !left !stepsLeft !must !wholly !when !last !next',
      () =>
        t(
          `تا حالا ${paid} از «${title}» پرداخت شده، در ${count} قسط.`,
          `${paid} of “${title}” is paid so far, in ${count} installments.`,
          `دُفع حتى الآن ${paid} من «${title}»، في ${count} أقساط.`,
        ),
      inRials(planPaid(plan)),
    ],
    [
      'left/owing/wholly/fate ?fate ?collect ?gaveBack ?left ?owing ?list ?wholly ?if ?may ?sum ?own ?does ?paid !when !ends !count !howMany',
      ifOpen(() =>
        t(`${left} از «${title}» مانده است.`, `${left} of “${title}” is left.`, `بقي ${left} من «${title}».`),
      ),
      inRials(planRemaining(plan)),
    ],
    [
      'last when/paid/came ?when ?paid ?came ?sum !ends',
      () =>
        lastPaid
          ? t(
              `آخرین قسط «${title}» ${dayOf(lastPaid.tarikhPardakht!)} پرداخت شد: ${own(readAmount(lastPaid.mablagh))}.`,
              `The last installment of “${title}” was paid on ${dayOf(lastPaid.tarikhPardakht!)}: ${own(readAmount(lastPaid.mablagh))}.`,
              `دُفع آخر قسط من «${title}» في ${dayOf(lastPaid.tarikhPardakht!)}: ${own(readAmount(lastPaid.mablagh))}.`,
            )
          : undefined,
    ],
    ...(isAsked ? ([['paid/came/gaveBack/settled/took ?or !sum !count !when', wasPaid]] as const) : []),
    ...(isMore || isUntil
      ? ([
          [
            'ends ?when ?must ?dues ?may ?sum !paid',
            ifOpen(() => {
              // Without a due this is undefined, `&&` passes it on, and the words stay unspent for
              // the facts that follow.
              const end = dues.at(-1);
              return (
                end &&
                t(
                  `آخرین قسط «${title}» ${dayOf(end.date)} است.`,
                  `The last installment of “${title}” is on ${dayOf(end.date)}.`,
                  `آخر قسط من «${title}» في ${dayOf(end.date)}.`,
                )
              );
            }),
          ],
        ] as const)
      : []),
    [
      'when/next ?next ?when ?sum ?must ?paid ?does ?may !ends !last !bought',
      ifOpen(
        () =>
          next &&
          t(
            `قسط بعدی «${title}» ${dayOf(next.date)} است: ${own(next.amount)}.`,
            `The next installment of “${title}” is on ${dayOf(next.date)}: ${own(next.amount)}.`,
            `القسط القادم من «${title}» في ${dayOf(next.date)}: ${own(next.amount)}.`,
          ),
      ),
    ],
    [
      'bought/total/target ?sum ?total ?target ?bought ?got !when !aMonth',
      () =>
        t(
          `«${title}» روی هم ${total} است؛ ${left} از آن مانده.`,
          `“${title}” comes to ${total} in all; ${left} is left.`,
          `«${title}» ${total} إجمالًا؛ بقي منه ${left}.`,
        ),
    ],
    [
      'sum/aMonth ?aMonth ?sum ?total ?does ?must ?spending',
      () =>
        (isInstallment || isMonthly) && each
          ? t(
              `هر قسط «${title}» ${own(each.amount)} است.`,
              `Each installment of “${title}” is ${own(each.amount)}.`,
              `كل قسط من «${title}» ${own(each.amount)}.`,
            )
          : t(
              `کل «${title}» ${total} است؛ ${left} از آن مانده.`,
              `“${title}” is ${total} in all; ${left} is left.`,
              `«${title}» ${total} إجمالًا؛ بقي منه ${left}.`,
            ),
      inRials(isInstallment && each ? each.amount : planTotal(plan)),
    ],
  ];
  // What `covered` holds against an account or the purse, in rials. `next` here is the first due
  // even if it is late, unlike the `next` above, which prefers one that is not; without dues it is
  // 0. `whole` is what is left to pay and not the total.
  const price = { next: inRials(each?.amount ?? 0), whole: inRials(planRemaining(plan)) };
  // The id is encoded so that a slash or a question mark in it cannot split the path.
  return { title, route: `/app/aghsat/${encodeURIComponent(plan.id)}`, facts, price };
}
