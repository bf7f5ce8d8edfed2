// What has to be paid: dues of all kinds, installments and cheques, with what is late told apart.
import { dayNumber } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { debtFreeDayOf } from '#core/model/installments/debt-free-day.ts';
import { monthlyShare } from '#core/model/installments/monthly-purchase.ts';
import { isReceivable, isSettled, monthlyAmount, planRemaining } from '#core/model/installments/plan.ts';
import { remainingSummaryOf } from '#core/model/installments/remaining-summary.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../question.ts';
import type { Heard } from '../reading.ts';
import { type Answer, listed, tool } from '../tool.ts';
import { isForExample } from '../words/and-such.ts';
import { lateOf, linesOf, nextAfter } from './due-lines.ts';
import { dayOfDue, type FoundDues, findDues, inRialsOf, lineOfDue, nameOfDue, sumOfDues } from './due-query.ts';
import { dueTogether } from './due-together.ts';
import { installmentsOfMonth } from './installments-of-month.ts';
import { coverageOfDue } from './ledger/covered.ts';
import { entriesOf } from './ledger/entries.ts';

/**
 * Pass this very array on, not a copy: tell compares by identity to know that all kinds were asked
 * for.
 */
const everyKind: readonly OpenDue['kind'][] = ['aghsat', 'chek', 'talab', 'recurring', 'buildingCharge'];
/** The next of them, whenever it comes. */
function nearest(basis: Basis, { dues, late }: FoundDues, isDayAsked: boolean, further = 0): string | undefined {
  const { t, money } = basis;
  // With further at 0 it is the first to come, with 1 the one after it. What is late is looked at
  // only where nothing to come stands at that place.
  const next = dues[further] ?? late[further];
  if (!next) return;
  const sum = money.own(next.amount, next.currencyId);
  const [name, day] = [nameOfDue(basis, next), dayOfDue(basis, next.date)];
  // "اجاره چندم میره"
  if (isDayAsked && dayNumber(next.date) > dayNumber(basis.now)) {
    // A recurring payment goes by its own title, as people say it; the others keep their kind,
    // such as cheque, in front.
    const title =
      next.kind === 'recurring' && next.title ? t(`«${next.title}»`, `“${next.title}”`, `«${next.title}»`) : name;
    return t(
      `موعد ${title} ${day} است: ${sum}.`,
      `${title} is due on ${day}: ${sum}.`,
      `${title} يستحق في ${day}: ${sum}.`,
    );
  }
  // What is due today or late ends here even when the day was asked, because dayOfDue then gives
  // "today" or the days of delay, which do not fit after "on".
  return t(`${name}: ${sum}، ${day}.`, `${name}: ${sum}, ${day}.`, `${name}: ${sum}، ${day}.`);
}

interface Words {
  /**
   * A clause without a full stop, since tell sets the name of the time before it and may go on
   * after it. The next one is a whole sentence that stands by itself.
   */
  readonly none: TextTriple;
  /** For who asks for the next one, whenever it comes. */
  readonly noneAtAll: TextTriple;
  readonly route: string;
  readonly title: TextTriple;
}

const ofAll: Words = {
  none: ['سررسیدی برای پرداخت نداری', 'nothing is due', 'لا استحقاقات'],
  noneAtAll: ['سررسیدی برای پرداخت نداری.', 'You have nothing to pay.', 'لا استحقاقات عليك.'],
  route: '/app/calendar',
  title: ['تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'],
};
const ofCheques: Words = {
  none: ['چکی سررسید نمی‌شود', 'no cheque falls due', 'لا شيكات تستحق'],
  noneAtAll: ['چکی برای پرداخت نداری.', 'You have no cheques to pay.', 'لا شيكات عليك دفعها.'],
  route: '/app/chek',
  title: ['چک‌ها', 'Cheques', 'الشيكات'],
};
const ofLoans: Words = {
  none: ['قسطی سررسید نمی‌شود', 'no installment falls due', 'لا أقساط تستحق'],
  noneAtAll: ['قسطی برای پرداخت نداری.', 'You have no installments to pay.', 'لا أقساط عليك.'],
  route: '/app/aghsat',
  title: ['اقساط', 'Installments', 'الأقساط'],
};

/**
 * The form that ends in a bare alef needs two letters before it, so چکا passes and shorter words
 * do not.
 */
const plural = /(?:ها(?:ی|م|یم|یی|مون)?|..ا(?:م|مون)?|s)$/;
/**
 * Looks at the last word of what was heard, as "to" is one past its end. Other marks do not count,
 * whatever their ending.
 */
const isPlural =
  ({ reading: { words } }: Question) =>
  ({ to, marks }: Heard): boolean =>
    marks.some((mark) => mark === 'cheques' || mark === 'loans' || mark === 'dues') && plural.test(words[to - 1]!.word);

/** "بهمن چندتا چک دارن": what was due before belongs to no later month, but "تا عید" it may come, too. */
function allIn(found: FoundDues | undefined): readonly OpenDue[] {
  if (!found) return [];
  // Zero lets all that is late through. Otherwise the start of the period is the limit: for a
  // month that began on day 100, a cheque of day 95 is left out and one of day 105 stays.
  const begins = found.period && !found.period.isRest ? dayNumber(found.period.from) : 0;
  return [...found.late.filter(({ date }) => dayNumber(date) >= begins), ...found.dues];
}

/** "قسط یخچال این ماه چندمه؟", when that of this month is paid. */
function notYet(basis: Basis, { period, next }: FoundDues): string | undefined {
  // Needs both a time that was asked about and something that comes later; otherwise the caller
  // falls back to its own words.
  if (!period || !next) return;
  const another = lineOfDue(basis, next);
  return basis.t(
    `${period.name} نوبتش نیست؛ بعدی ${another}.`,
    `${period.name}: it is not due. The next one: ${another}.`,
    `لا يستحق ${period.name}؛ القادم: ${another}.`,
  );
}

/**
 * Answers for all kinds of dues and for cheques or installments alone. One search by findDues
 * feeds everything, and the cases return early from the narrow to the wide: the next one, nothing
 * due, the largest, a single named one, and last the sum with its lines. What is late is added
 * along the way, so that it is not mixed into the sum of what is to come.
 */
function tell(
  question: Question,
  kinds: readonly OpenDue['kind'][],
  { none, noneAtAll, route, title }: Words,
): Answer | undefined {
  const { basis } = question;
  const { t, money } = basis;
  // "کدوم چک‌ها" asks for all of them.
  const isOfSeveral = question.reading.heard.some(isPlural(question));
  // So do "چک‌ها کی سررسید دارن".
  const isOne = question.has('when', 'which') && !isOfSeveral;
  const isNext = question.has('next') || isOne;
  // "Which cheques will I receive?"
  const isOfCheques = kinds.length === 1 && kinds[0] === 'chek';
  // Cheques are searched far ahead even when nobody asked for the next one, as they are often
  // written for months later. The wording of the time below follows from this. Words like
  // "collect" turn the search to money that comes in.
  const found = findDues(
    question,
    kinds,
    isNext || isOfCheques,
    question.has('got', 'arrives', 'collect') ? 'in' : undefined,
  );
  // Either the time has passed or the name belongs to nothing that is due. Undefined makes no
  // claim that nothing is to be paid.
  if (!found) return;
  const { period, dues, late, name } = found;
  const isToMe = found.flow === 'in';
  const links = [{ title: t(...title), route }];
  // Has to match the range that was searched: names and cheques are looked up far ahead, the rest
  // for 30 days.
  const when =
    period?.name ??
    (name || isOfCheques
      ? t('از امروز به بعد', 'From today on', 'من اليوم فصاعدًا')
      : t('تا ۳۰ روز آینده', 'Within the next 30 days', 'خلال الأيام الثلاثين القادمة'));
  // "When is the next cheque, and how much?"
  if (isNext && (question.has('next') || !question.has('sum', 'count', 'list'))) {
    question.has('sum', 'list');
    const next = nearest(basis, found, question.has('when'), question.reading.further);
    // Three steps down: the next due, else the one after the period that was asked about, else the
    // plain sentence that there is none.
    return { text: next ?? notYet(basis, found) ?? t(...noneAtAll), links };
  }
  // An empty string where nothing is late; the joins below filter it out.
  const behind = lateOf(basis, late);
  // "۲۰ دی چه خبره؟": what comes in on that day.
  const isOfPaying = question.has('must', 'paid') || kinds.length === 1;
  // A second search, for money that comes in, and only where a time was given and nothing is to be
  // paid in it. A question about paying, or about one kind, does not get this.
  const coming =
    dues.length === 0 && !isToMe && period && !isOfPaying ? findDues(question, kinds, false, 'in') : undefined;
  if (coming && coming.dues.length > 0) {
    const sum = money.ofRials(sumOfDues(basis, coming.dues));
    const head = t(
      `${when} ${none[0]}؛ ${sum} به تو می‌رسد.`,
      `${when}: ${none[1]}, and ${sum} comes to you.`,
      `${when}: ${none[2]}، ويصلك ${sum}.`,
    );
    return { text: [head, linesOf(basis, coming.dues), behind].filter(Boolean).join('\n\n'), links };
  }
  if (dues.length === 0) {
    // "اجاره فردا باید پرداخت بشه؟"
    const another = notYet(basis, found);
    // "Not due this month, the next one is on that day" says more than "nothing is due", so it is
    // preferred where a next one exists.
    const nothing = another ?? t(`${when} ${none[0]}.`, `${when}: ${none[1]}.`, `${when}: ${none[2]}.`);
    // "این هفته چک داریم؟": none to pay, and one that they hold.
    const held =
      isOfCheques && !isToMe && period && !name && !question.has('must', 'paid', 'issued')
        ? allIn(findDues(question, kinds, true, 'in'))
        : [];
    // Unlike the case above, this list may hold cheques of the period whose day has passed, since
    // allIn keeps them.
    if (held.length > 0) {
      const sum = money.ofRials(sumOfDues(basis, held));
      const head = t(
        `${when} چکی برای پرداخت نداری؛ ${sum} به تو می‌رسد:`,
        `${when}: no cheque to pay, and ${sum} comes to you:`,
        `${when}: لا شيكات عليك دفعها، ويصلك ${sum}:`,
      );
      return { text: [head, linesOf(basis, held), behind].filter(Boolean).join('\n\n'), links };
    }
    // "چک رضا": there is only the one whose day has passed.
    const isOnlyLate = name !== '' && !period && late.length > 0;
    // For a single day with nothing to pay, the days right after it are told. It is left out where
    // the next due has been named already.
    const next =
      period?.kind === 'day' && kinds === everyKind && !isToMe && !another ? nextAfter(basis, period.from) : '';
    // A list needs paragraphs of its own; without one, the sentences stay on one line.
    const text = next
      ? [nothing, next, behind].filter(Boolean).join('\n\n')
      : [nothing, behind].filter(Boolean).join(' ');
    // For a named thing whose day has passed, "nothing from today on" would mislead, so the late
    // lines stand alone.
    return { text: isOnlyLate ? linesOf(basis, late) : text, links };
  }
  if (question.has('most')) {
    // Compared in rials, one due at a time, because the amounts may be in different currencies.
    // The list is not empty here, so there is a first one, and toSorted leaves the order of dues
    // alone for other uses.
    const largest = dues.toSorted((a, b) => sumOfDues(basis, [b]) - sumOfDues(basis, [a]))[0]!;
    return { text: `${lineOfDue(basis, largest)}.`, links };
  }
  // "چک مدرسه": there is only the one.
  if (name && !period && dues.length === 1 && !behind) return { text: `${lineOfDue(basis, dues[0]!)}.`, links };
  const sum = money.ofRials(sumOfDues(basis, dues));
  // The pattern refuses letters on both sides, so that a longer word that begins with چک does not
  // count as a cheque.
  const count =
    question.has('count') || /(?<!\p{L})چند (?:چک|قسط)(?!\p{L})/u.test(question.reading.text)
      ? t(`${dues.length} مورد، `, `${dues.length} in all, `, `${dues.length} إجمالًا، `)
      : '';
  const head = isToMe
    ? t(`${when} ${count}${sum} به تو می‌رسد.`, `${when}: ${count}${sum} comes to you.`, `${when}: ${count}يصلك ${sum}.`)
    : t(`${when} ${count}${sum} باید بپردازی.`, `${when}: ${count}${sum} to pay.`, `${when}: ${count}عليك دفع ${sum}.`);
  // "چند چک داریم که باید پاس شود"
  const isToPay = /(?<!\p{L})باید(?!\p{L})/u.test(question.reading.text);
  // A plain question about cheques may mean both directions. Any sign of paying or giving, or a
  // name, narrows it to those to be paid.
  const isOfBoth = isOfCheques && !isToMe && !isToPay && !name && !question.has('must', 'paid', 'gave', 'issued');
  // Words such as داده keep received cheques out, unless the question also has the mark "own".
  const received = isOfBoth && (question.has('own') || !isOnlyOurs.test(question.text)) ? receivedOf(question) : '';
  return { text: [head, linesOf(basis, dues), behind, received].filter(Boolean).join('\n\n'), links };
}

/** "چکای داده", "چکی که کشیدیم" */
const isOnlyOurs = /(?<!\p{L})(?:داده|دادیم|کشید|بدیم|بده|پاس)/u;

/** "چند تا چک داریم" asks for those that they hold, too. */
function receivedOf(question: Question): string {
  const { t, money } = question.basis;
  const found = findDues(question, ['chek'], true, 'in');
  // findDues may turn the direction round when a name decides it, so the flow is checked again.
  // Otherwise cheques to be paid could be told as money to collect.
  const all = found && !found.name && found.flow === 'in' ? allIn(found) : [];
  if (all.length === 0) return '';
  const sum = money.ofRials(sumOfDues(question.basis, all));
  const head = t(
    `${all.length} چک (${sum}) هم به تو می‌رسد:`,
    `You also have ${all.length} to collect (${sum}):`,
    `ولديك أيضًا ${all.length} للتحصيل (${sum}):`,
  );
  return [head, linesOf(question.basis, all)].join('\n\n');
}

/**
 * Sorts by args.about: "cover" asks whether the money is enough, "late" is handled here, and
 * anything else goes to tell.
 */
function dueSoon(question: Question): Answer | undefined {
  if (question.args.about === 'cover')
    return covered(question, question.has('loans') ? ['aghsat'] : everyKind, {
      ...ofAll,
      yours: ['جمع سررسیدهایت', 'What is due', 'مجموع استحقاقاتك'],
    });
  if (question.args.about !== 'late') return tell(question, everyKind, ofAll);
  const { basis } = question;
  const { t, money } = basis;
  // Loans go before cheques, so a question with both marks is answered for installments.
  const kinds = question.has('loans')
    ? (['aghsat'] as const)
    : question.has('cheques')
      ? (['chek'] as const)
      : everyKind;
  const found = findDues(question, kinds);
  if (!found) return;
  const links = [{ title: t(...ofAll.title), route: ofAll.route }];
  // A cheque that nobody took to the bank is late, too.
  const toMe = found.late.length === 0 ? (findDues(question, kinds, false, 'in')?.late ?? []) : [];
  if (toMe.length > 0) {
    const sum = money.ofRials(sumOfDues(basis, toMe));
    const head = t(`${sum} هنوز به تو نرسیده است:`, `${sum} has not reached you yet:`, `${sum} لم تصلك بعد:`);
    return { text: [head, linesOf(basis, toMe)].join('\n\n'), links };
  }
  // Reached with nothing late in either direction: what others owe was looked up just above for
  // this very case.
  if (found.late.length === 0)
    return { text: t('چیزی عقب نیفتاده است.', 'Nothing is overdue.', 'لا شيء متأخر.'), links };
  const sum = money.ofRials(sumOfDues(basis, found.late));
  const head = t(`${sum} عقب افتاده است:`, `${sum} is overdue:`, `${sum} متأخرة:`);
  return { text: [head, linesOf(basis, found.late)].join('\n\n'), links };
}

/**
 * Plans on which the household itself receives the money are left out, since they are not its
 * debt.
 */
const plansOf = ({ recordsOf }: Basis) => recordsOf('aghsat', Aghsat).filter((plan) => !isReceivable(plan));

/** "کدوم قسطا تا عید تموم میشن" */
function endingBy(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, now, language } = basis;
  const period = question.coming;
  // Without a time there is nothing to compare with. The caller then goes on to its general answer
  // about the end.
  if (!period) return;
  const all = plansOf(basis)
    .filter((plan) => !isSettled(plan))
    .flatMap((plan) => {
      // The end known from the plan comes first, else the day worked out from its open dues. A
      // plan with neither is left out, so the answer speaks for those whose end is known.
      const end = debtFreeDayOf([plan], now)?.lastDueDate ?? lastDueOf(question, [plan]);
      return end ? [{ name: plan.title, end }] : [];
    })
    .toSorted((a, b) => dayNumber(a.end) - dayNumber(b.end));
  const [next] = all;
  if (!next) return;
  const lineOf = ({ name, end }: typeof next) => `«${name}»: ${formatJalaliDateShort(end, now, language)}`;
  // The end of the period is not part of it. With plans that end on days 100 and 130 and a period
  // up to day 120, the first is listed; up to day 90 none is, and the first is named as the next
  // to end.
  const ended = all.filter(({ end }) => dayNumber(end) < dayNumber(period.to));
  return {
    text:
      ended.length > 0
        ? t(
            `این‌ها تمام می‌شود: ${ended.map(lineOf).join('، ')}.`,
            `These are paid off: ${ended.map(lineOf).join(', ')}.`,
            `هذه تنتهي: ${ended.map(lineOf).join('، ')}.`,
          )
        : t(
            `تا آن موقع هیچ‌کدام تمام نمی‌شود؛ اولی ${lineOf(next)} است.`,
            `None is paid off by then. The first one is ${lineOf(next)}.`,
            `لا ينتهي أي منها حتى ذلك الحين؛ الأول ${lineOf(next)}.`,
          ),
    links: [{ title: t(...ofLoans.title), route: ofLoans.route }],
  };
}

/**
 * Tries the narrow readings first and falls through where they give undefined. A question with a
 * time takes the first half and does not come back from it; one without a time gets the state of
 * one plan or of all.
 */
function installments(question: Question): Answer | undefined {
  const { basis, args } = question;
  const { t, money, now, language } = basis;
  const ending = args.about === 'end' && question.has('which') ? endingBy(question) : undefined;
  if (ending) return ending;
  if (args.about === 'month' || question.reading.times.length > 0) {
    // The order matters. The usual month comes first, then installments together with named
    // recurring payments, then an installment that was paid already. Only what none of them claims
    // is looked up as dues.
    if (question.has('aMonth')) return monthly(question);
    const together = dueTogether(question);
    if (together) return together;
    const paid = paidIn(question);
    if (paid) return paid;
    // "قسط و بدهی هفته‌ی بعد" are both.
    const others = [question.has('owing') && 'talab', question.has('cheques') && 'chek'] as const;
    // Installments are part of it in any case; debts and cheques join when they were mentioned
    // too. The link and the wording then change to those for all kinds.
    const named = ['aghsat', ...others.filter((kind) => kind !== false)] as const;
    const kinds = isForExample(question.text) ? everyKind : named;
    // Tried for installments alone, since with other kinds beside them a month of installments
    // would be half an answer.
    const whole = kinds.length === 1 ? installmentsOfMonth(question) : undefined;
    if (whole) return { text: whole, links: [{ title: t(...ofLoans.title), route: ofLoans.route }] };
    return tell(question, kinds, kinds.length > 1 ? ofAll : ofLoans);
  }
  const named = question.named('plan');
  // Whoever names what a friend pays back asks for that.
  const plans = named ? basis.recordsOf('aghsat', Aghsat).filter(({ id }) => id === named.id) : plansOf(basis);
  // Dropped here rather than above, so that a named plan that is paid off leads to "no
  // installments" and a link to that plan.
  const open = plans.filter((plan) => !isSettled(plan));
  const links = [
    named
      ? { title: named.name, route: `/app/aghsat/${encodeURIComponent(named.id)}` }
      : { title: t(...ofLoans.title), route: ofLoans.route },
  ];
  if (open.length === 0) {
    return { text: t('قسطی برای پرداخت نداری.', 'You have no installments to pay.', 'لا أقساط عليك.'), links };
  }
  // The plans may be in different currencies, so the total is told in rials, while the lines of
  // the list keep their own.
  const left = money.ofRials(remainingSummaryOf(open, inRialsOf(basis)).totalRemaining);
  const of = named ? t(` «${named.name}»`, ` of “${named.name}”`, ` «${named.name}»`) : '';
  if (args.about === 'end') {
    // The second way works for a single plan only. With several, and no end known, the answer says
    // so and gives what is left.
    const end = debtFreeDayOf(open, now)?.lastDueDate ?? lastDueOf(question, open);
    const day = end ? formatJalaliDateShort(end, now, language) : '';
    return {
      text: end
        ? t(
            `آخرین قسط${of} ${day} است؛ هنوز ${left} مانده.`,
            `The last installment${of} is on ${day}; ${left} is still to be paid.`,
            `آخر قسط${of} في ${day}؛ بقي ${left}.`,
          )
        : t(
            `تاریخ پایانش معلوم نیست؛ ${left} مانده.`,
            `Nobody knows yet when they end; ${left} is left.`,
            `موعد الانتهاء غير معروف؛ بقي ${left}.`,
          ),
      links,
    };
  }
  // Searched far ahead, because the next installment may be more than 30 days away. It may be
  // undefined, and the lines below allow for that.
  const found = findDues(question, ['aghsat'], true);
  const next = found && nearest(basis, found, question.has('when'), question.reading.further);
  const rest = t(`روی هم ${left} قسط مانده است.`, `${left} is left to pay in all.`, `المتبقي إجمالًا ${left}.`);
  const late = money.ofRials(sumOfDues(basis, found?.late ?? []));
  const behind =
    named && found?.late.length
      ? t(`${late} از آن عقب افتاده است.`, `${late} of it is overdue.`, `${late} منها متأخرة.`)
      : '';
  const isList = !named && question.has('list', 'which');
  const lines = open.map((plan) => `${plan.title}: ${money.own(planRemaining(plan), plan.currencyId)}`);
  const count = open.length;
  // Late ones are not paid yet, so they count too: 2 late and 5 to come make 7.
  const steps = named ? (found?.dues.length ?? 0) + (found?.late.length ?? 0) : 0;
  const counted = named
    ? t(`${steps} قسط مانده است.`, `${steps} installments are left.`, `بقي ${steps} أقساط.`)
    : t(`${count} وام و خرید قسطی باز داری.`, `You have ${count} open loans.`, `لديك ${count} قروض مفتوحة.`);
  // The list of open plans is not empty here, and with a name it holds that plan.
  const planned = named && question.has('paid') ? open[0]! : undefined;
  const done = planned ? planned.tedadAghsatPardakhtShode : 0;
  // "وام‌هامون چقدرش مونده کلا"
  const isOfRest = !named && question.has('left') && !question.has('next', 'when');
  // What is left is told once: at the front when the question is about it, else after the next
  // installment. Parts that do not apply are false, empty or undefined and are filtered out.
  const text = [
    isOfRest && rest,
    planned && t(`${done} قسط داده‌ای.`, `You have paid ${done} installments.`, `الأقساط المدفوعة: ${done}.`),
    (question.has('count') || named) && counted,
    next && t(`قسط بعدی: ${next}`, `The next one: ${next}`, `القسط القادم: ${next}`),
    !isOfRest && rest,
    behind,
  ]
    .filter(Boolean)
    .join(' ');
  return {
    text: isList ? [text, listed(lines)].join('\n\n') : text,
    links,
    followups: [t('کی از قسط‌هام آزاد میشم؟', 'When will I be free of my installments?', 'متى سأتحرر من أقساطي؟')],
  };
}

/** "قسط این ماه یخچال رو دادیم؟" */
function paidIn(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, language } = basis;
  const isAsked = reading.heard.some(({ marks }) => marks.includes('paid'));
  // "آذر قسط یخچال چقدر شد"
  const isOver = reading.times.length === 1 && /(?<!\p{L})(?:شد|بود)(?!\p{L})/u.test(reading.text);
  // A plan is looked up only for a question whether it was paid, or for one time told in the past
  // tense. Otherwise the question is about what is to come, and this gives undefined.
  const named = isAsked || isOver ? question.named('plan') : undefined;
  const [time] = reading.times;
  const plan = named && basis.recordsOf('aghsat', Aghsat).find(({ id }) => id === named.id);
  // Goes by the day of payment, not the day it was due, with the start of the period included and
  // its end left out. An installment without such a day is unpaid and is passed over.
  const item = plan?.items.find(
    ({ tarikhPardakht: at }) => at && time && Date.parse(at) >= +time.period.from && Date.parse(at) < +time.period.to,
  );
  if (!(plan && item && question.period)) return;
  const [sum, day] = [
    money.own(item.mablagh, plan.currencyId),
    formatJalaliDateShort(item.tarikhPardakht!, now, language),
  ];
  // "Yes" answers a question about paying; to "how much was it" it would be out of place.
  const yes = isAsked ? t('بله، ', 'Yes, ', 'نعم، ') : '';
  return {
    text: t(
      `${yes}قسط «${plan.title}» را ${day} دادی: ${sum}.`,
      `${yes}you paid the installment of “${plan.title}” on ${day}: ${sum}.`,
      `${yes}دفعت قسط «${plan.title}» في ${day}: ${sum}.`,
    ),
    links: [{ title: plan.title, route: `/app/aghsat/${encodeURIComponent(plan.id)}` }],
  };
}

/** Of a purchase on credit: the day of its last installment, where what is due comes to all that is left. */
function lastDueOf(question: Question, [plan, ...others]: readonly Aghsat[]): OpenDue['date'] | undefined {
  const found = plan && others.length === 0 ? findDues(question, ['aghsat'], true) : undefined;
  // Late ones go first, so that the last entry is the furthest day.
  const all = found ? [...found.late, ...found.dues] : [];
  const left = plan ? (inRialsOf(question.basis)(planRemaining(plan), plan.currencyId) ?? 0) : 0;
  // Three dues of 100 cover a rest of 300, and the last of them is the end. With 500 left, more
  // must follow than was found, so no day is given.
  return sumOfDues(question.basis, all) >= left ? all.at(-1)?.date : undefined;
}

/** What the installments of a usual month come to. */
function monthly(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money } = basis;
  // A time that was said asks for that month and not for a usual one.
  if (question.reading.times.length > 0) return;
  const named = question.named('plan');
  const plans = plansOf(basis).filter(({ id }) => !named || id === named.id);
  // Where a plan has a monthly amount of zero, its monthly share is taken. An amount without a
  // rate adds nothing to the sum.
  const sum = money.ofRials(
    plans.reduce(
      (total, plan) => total + (inRialsOf(basis)(monthlyAmount(plan) || monthlyShare(plan), plan.currencyId) ?? 0),
      0,
    ),
  );
  const head = t(`ماهی ${sum} قسط می‌دهی.`, `You pay ${sum} of installments a month.`, `تدفع ${sum} أقساطًا شهريًا.`);
  // "چند تا قسط داریم ماهانه؟ کدوما؟"
  const lines = plans
    .filter((plan) => !isSettled(plan))
    .map((plan) => `${plan.title}: ${money.own(monthlyAmount(plan) || monthlyShare(plan), plan.currencyId)}`);
  // A list of one plan would only repeat the head.
  const isList = question.has('count', 'which', 'list') && lines.length > 1;
  return {
    text: isList ? [head, listed(lines)].join('\n\n') : head,
    links: [{ title: t(...ofLoans.title), route: ofLoans.route }],
  };
}

/** "Do I have the money for it?": what else is to be paid until then takes from the same money. */
function covered(
  question: Question,
  kinds: readonly OpenDue['kind'][],
  { none, route, title, yours }: Words & { readonly yours: TextTriple },
): Answer | undefined {
  const { basis } = question;
  const { t, money, advice } = basis;
  const isNext = question.has('next');
  const found = findDues(question, kinds, isNext);
  if (!found) return;
  const open = [...found.late, ...found.dues];
  // Of a loan that was named, the next installment.
  const isOne = isNext || (found.name !== '' && !found.period);
  // For one thing, the next to come is taken before a late one. Otherwise all count, and the last
  // of them sets the day up to which other payments are added.
  const all = isOne ? [found.dues[0] ?? found.late[0]].filter((due) => due !== undefined) : open;
  const links = [{ title: t(...title), route }];
  const when = found.period?.name ?? t('تا ۳۰ روز آینده', 'Within the next 30 days', 'خلال الأيام الثلاثين القادمة');
  const last = all.at(-1);
  if (!last) return { text: t(`${when} ${none[0]}.`, `${when}: ${none[1]}.`, `${when}: ${none[2]}.`), links };
  const { atHand, payables } = advice;
  // The day is part of the key because a recurring payment has the same id each time: this month's
  // rent is asked about, next month's is another payment.
  const asked = new Set(all.map(({ id, date }) => `${id} ${dayNumber(date)}`));
  const other = payables
    .filter(({ id, day }) => day <= dayNumber(last.date) && !asked.has(`${id} ${day}`))
    .reduce((sum, { rials }) => sum + rials, 0);
  const needed = sumOfDues(basis, all);
  // Money set aside is not free to spend, so this can fall below zero. The text shows zero then,
  // while the comparison keeps the true figure. With 50 at hand, 20 set aside, 20 asked about and
  // 15 due besides, 30 is less than 35 and the answer is no.
  const own = atHand.rials - atHand.setAside;
  const [sum, has, rest] = [needed, Math.max(own, 0), other].map((rials) => money.ofRials(rials));
  // A single cheque that is among the entries gets its answer from coverageOfDue. One that is not
  // found there goes on to the general comparison.
  const cheque =
    all.length === 1 && last.kind === 'chek' ? entriesOf(basis).find(({ id }) => id === last.id) : undefined;
  if (cheque) return { text: coverageOfDue(basis, cheque, last, { more: 0, without: new Set([last.id]) }), links };
  const named = all.length === 1 ? nameOfDue(basis, last) : t(...yours);
  const others =
    other > 0
      ? t(
          ` و سررسیدهای دیگر تا آن روز ${rest}`,
          ` and other dues until then to ${rest}`,
          ` والاستحقاقات الأخرى حتى ذلك اليوم ${rest}`,
        )
      : '';
  return {
    text:
      own >= needed + other
        ? t(
            `بله. ${named} ${sum} است${others}؛ ${has} در دسترس داری.`,
            `Yes. ${named} comes to ${sum}${others}; you have ${has} at hand.`,
            `نعم. ${named}: ${sum}${others}؛ ولديك ${has}.`,
          )
        : t(
            `نه. ${named} ${sum} است${others}؛ ولی ${has} در دسترس داری.`,
            `No. ${named} comes to ${sum}${others}, but you have ${has} at hand.`,
            `لا. ${named}: ${sum}${others}؛ لكن لديك ${has}.`,
          ),
    links,
  };
}

/**
 * "Cheques and such" is widened to all kinds, with the words and the link for all of them.
 */
const cheques = (question: Question): Answer | undefined =>
  question.args.about === 'cover'
    ? covered(question, ['chek'], { ...ofCheques, yours: ['جمع چک‌هایت', 'What you owe in cheques', 'مجموع شيكاتك'] })
    : isForExample(question.text)
      ? tell(question, everyKind, ofAll)
      : tell(question, ['chek'], ofCheques);

export const dueTools = {
  list_upcoming_dues: tool(['سررسیدها', 'due dates', 'الاستحقاقات'], ['list_upcoming_dues'], dueSoon),
  list_installments: tool(['اقساط', 'installments', 'الأقساط'], ['list_installments'], installments),
  list_cheques: tool(['چک‌ها', 'cheques', 'الشيكات'], ['list_cheques'], cheques),
};
