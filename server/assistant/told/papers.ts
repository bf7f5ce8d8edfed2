// Cheques that were given, got or cashed, loans that were taken and installments that were paid.
import { chequeInRials, chequeName, isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { dayMs, dayNumber } from '#core/model/day-number.ts';
import { formatNumber } from '#core/model/format.ts';
import { monthNumber, openDuesOf } from '#core/model/installments/due-months.ts';
import { isReceivable, isSettled, monthlyAmount, planRials } from '#core/model/installments/plan.ts';
import { addJalaliMonths, formatJalaliDateLong, toJalali } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { words } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { bounced, meantIn } from '../answers/cheques.ts';
import { accountSaid } from '../books/usual.ts';
import { type Answer, type Asked, formRows, type Mark, type SlotName, type Tell, unmarked } from '../form.ts';
import { read } from '../referring-words.ts';
import { dayOf, isAnswer, joined, missing, only, unknown } from '../say.ts';
import { readPer } from '../slots/when.ts';
import {
  around,
  asUnlisted,
  dayField,
  field,
  howMuch,
  isChosen,
  isPerson,
  momentOf,
  nameOf,
  prepared,
  sumSaid,
  whichOf,
  whichSum,
  withNext,
} from './card.ts';
import { isPaidByMe } from './direction.ts';

const chequeList = ({ t }: Basis) => ({ title: t('چک‌ها', 'Cheques', 'الشيكات'), route: '/app/chek' });
const loanList = ({ t }: Basis) => ({ title: t('قسط‌ها', 'Installments', 'الأقساط'), route: '/app/aghsat' });

const ascending = (all: readonly number[]) => all.toSorted((a, b) => a - b);

/** In rials: cheques are written for larger sums. */
const usualCheques = [50_000_000, 3_000_000_000];

/** "مبل‌فروشی" is whom the cheque was given to, "مبل" what for. */
const isSomebody = (said: string): boolean =>
  /فروش|مغازه|شرکت|مدرسه|دبستان|بنگاه|صاحب|بانک|company|shop|store|school|محل|شركة|مدرسة/iu.test(said) ||
  isPerson(said);

/** "چک اجاره" is for the rent. */
const withoutKind = (said: string) => said.replace(/^(?:چک|شيك|صك|چك|جك|cheque|check)(?:\s|$)/iu, '').trim();

const cheque: Tell = (typed) => {
  // "برای ۱۵ بهمن و ۱۵ اسفند" are two.
  const [, ...later] = typed.slots.marks.filter(({ slot }) => slot === 'due');
  const isEachRead = later.every(({ said }) => typed.slots.isTime(said) && !/^\d+$/u.test(said));
  const others = isEachRead ? later : [];
  const asked = { ...typed, slots: typed.slots.with(typed.slots.marks.filter((mark) => !others.includes(mark))) };
  const { basis, form, slots } = asked;
  const { t, money, language, recordsOf } = basis;
  const isIn = form === 't.cheque_got';
  const before = recordsOf('chek', Chek).map((one) => chequeInRials(one, basis.rates.inRials.bind(basis.rates)));
  const usual = ascending([...before, ...usualCheques]);
  const count = others.length > 0 ? 1 : (slots.count() ?? 1);
  const each = sumSaid(asked, usual, chequeList(basis), 'each');
  const whole = each ?? sumSaid(asked, usual, chequeList(basis));
  if (whole === undefined) return howMuch(basis);
  if (typeof whole !== 'number') return whole;
  // "دو تا چک ۵۰ میلیونی" may come to fifty or a hundred.
  if (count > 1 && each === undefined) return whichSum(basis, [whole, whole / count], 'each');
  // "برای خرداد" names no day.
  const period = slots.period('due') ?? slots.period('when', true);
  const due = period?.kind === 'day' ? period.from : period?.day;
  if (!due || dayNumber(due) < dayNumber(basis.now))
    return missing(t('سررسید چک چه روزی است؟', 'On which day is the cheque due?', 'متى يستحق الشيك؟'), 'due');
  const things = slots
    .all('what', 'what2')
    .map((said) => nameOf(basis, withoutKind(said)))
    .filter(Boolean);
  const people = slots.all('who').map((said) => nameOf(basis, said));
  const who = people[0] ?? things.find(isSomebody) ?? '';
  const why = joined(
    basis,
    things.filter((said) => said !== who),
  );
  const account = accountSaid(asked);
  const isWritten = recordsOf('chek', Chek).some(
    (one, at) =>
      before[at] === whole &&
      isChequeReceived(one) === isIn &&
      one.tarikhSarRasid &&
      dayNumber(one.tarikhSarRasid) === dayNumber(due),
  );
  const card = prepared(
    basis,
    {
      ...{ type: 'create_cheque', summary: money.ofRials(whole) },
      payload: {
        ...{ amount: whole, dateIso: due.toISOString(), kind: isIn ? 'daryafti' : 'pardakhti' },
        ...{ counterparty: who || undefined, description: why || undefined, accountId: account?.id },
      },
      fields: [
        ...field(
          t('چک', 'Cheque', 'الشيك'),
          isIn ? t('دریافتی', 'Received', 'مستلم') : t('پرداختی', 'Written by you', 'صادر منك'),
        ),
        ...field(isIn ? t('از', 'From', 'من') : t('به', 'To', 'إلى'), who),
        ...field(t('بابت', 'For', 'مقابل'), why),
        ...field(t('حساب', 'Account', 'الحساب'), account?.name),
        ...field(t('سررسید', 'Due', 'الاستحقاق'), formatJalaliDateLong(due, language)),
      ],
    },
    { rials: whole, day: due },
    ...(isWritten
      ? [
          t(
            'چکی با همین مبلغ و سررسید ثبت شده است؛ یکی دیگر است؟',
            'A cheque of that sum for that day is recorded. Is this another one?',
            'شيك بهذا المبلغ وهذا الاستحقاق مسجل. هل هذا شيك آخر؟',
          ),
        ]
      : []),
  );
  // Each has a day of its own.
  const rest = slots.marks.filter(({ slot }) => slot !== 'due' && slot !== 'count');
  if (others.length > 0) return withNext(form, card, [...others, ...rest]);
  return withNext(form, card, count > 1 ? [{ slot: 'count', said: `${count - 1}` }, ...rest] : []);
};

/** Its page asks from which account it went, and whether it bounced. */
const cashed: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, recordsOf } = basis;
  const all = recordsOf('chek', Chek);
  // "امروز پاس شد" says when it was cashed, and not when it was due.
  const named = slots.in('what', 'who', 'account', 'amount', 'due').flatMap(({ slot, said }): readonly Mark[] => {
    const name = slot === 'what' ? withoutKind(said) : said;
    return name ? [{ slot, said: name }] : [];
  });
  const found = meantIn({ ...asked, slots: slots.with(named) }, all);
  if (isAnswer(found)) return found;
  const open = found.filter((one) => !isChequeSettled(one));
  const [one, ...others] = open;
  if (!one)
    return {
      text: t('وضعیتش ثبت شده است.', 'That is recorded already.', 'حالته مسجلة بالفعل.'),
      links: [chequeList(basis)],
    };
  const nameOf = (cheque: Chek) => chequeName(cheque) || money.own(cheque.mablagh, cheque.currencyId);
  if (others.length > 0) {
    const options = open.map((cheque) => ({ said: nameOf(cheque), label: nameOf(cheque) }));
    return { text: t('کدام چک؟', 'Which cheque?', 'أي شيك؟'), ask: { slot: 'who', options } };
  }
  const account = accountSaid(asked);
  const [name, sum] = [nameOf(one), money.own(one.mablagh, one.currencyId)];
  const route = `/app/chek/${encodeURIComponent(one.id)}`;
  const rials = chequeInRials(one, basis.rates.inRials.bind(basis.rates));
  const links = [
    {
      title: t(isChequeReceived(one) ? 'وصول شد' : 'پاس شد', 'It was cashed', 'صُرف'),
      route: `${route}?pay=1${account ? `&account=${encodeURIComponent(account.id)}` : ''}`,
    },
    { title: t('برگشت خورد', 'It bounced', 'ارتدّ'), route: `${route}?ask=bounced` },
  ];
  const [{ title }] = (bounced.test(asked.text) ? links.reverse() : links) as [(typeof links)[0]];
  const still = t(
    `چک ${sum} («${name}») هنوز باز ثبت است.`,
    `The cheque of ${sum} (${name}) is still written down as open.`,
    `شيك ${sum} («${name}») ما زال مسجلًا مفتوحًا.`,
  );
  return {
    text: `${still} ${t(`برای ثبتش «${title}» را بزن.`, `To change that, choose “${title}”.`, `لتسجيل ذلك اختر «${title}».`)}`,
    facts: { rials, rows: [{ kind: 'cheque', id: one.id, name, rials, day: one.tarikhSarRasid }] },
    links,
  };
};

const lastPaid = ({ items }: Aghsat): string | undefined =>
  items
    .flatMap(({ tarikhPardakht }) => tarikhPardakht ?? [])
    .sort()
    .at(-1);

/** What is due next; between people without a plan, as much as was paid the last time. */
function dueOf({ rates, now }: Basis, plan: Aghsat): number {
  const inRials = rates.inRials.bind(rates);
  const paid = plan.items.filter(({ status }) => status === 'paid').at(-1)?.mablagh;
  return openDuesOf(plan, inRials, now)[0]?.rials ?? planRials(plan, monthlyAmount(plan) || readAmount(paid), inRials);
}

/** An installment that we paid, or that somebody paid us. */
function instalmentPaid(asked: Asked, plan: Aghsat): Answer {
  const { basis, slots } = asked;
  const { t, money } = basis;
  const due = dueOf(basis, plan);
  const count = slots.count() ?? 1;
  const said = sumSaid(asked, around(due), loanList(basis));
  if (said !== undefined && typeof said !== 'number') return said;
  // "قسط ۳۵ ماشین" is the 35th.
  const rials = said ?? due * (count <= mostAtOnce && Number.isInteger(count) ? count : 1);
  if (!rials) return howMuch(basis);
  // "با ۵۰ جریمه" is not the installment.
  if (said && due && said < due / 3 && !isChosen(slots)) return whichSum(basis, [due, due + said, said]);
  const moment = momentOf(slots, basis.now);
  const account = accountSaid(asked) ?? accountSaid(asked, 'who');
  const last = lastPaid(plan);
  const isOfMonth = last !== undefined && monthNumber(toJalali(last)) === monthNumber(toJalali(moment.at));
  const day = isOfMonth ? dayOf(basis, last) : '';
  const card = prepared(
    basis,
    {
      ...{ type: 'create_installment_payment', summary: money.ofRials(rials) },
      payload: { aghsatId: plan.id, amount: rials, dateIso: moment.at.toISOString(), accountId: account?.id },
      fields: [
        ...field(t('قسط', 'Installment', 'القسط'), plan.title),
        ...field(t('حساب', 'Account', 'الحساب'), account?.name),
        ...dayField(basis, moment),
      ],
    },
    { rials, day: moment.at, rows: [{ kind: 'plan', id: plan.id, name: plan.title, rials }] },
    ...(day
      ? [
          t(
            `قسط این ماه ${day} ثبت شده است؛ یکی دیگر هم پرداخت شد؟`,
            `This month’s is recorded on ${day}. Was another one paid?`,
            `قسط هذا الشهر مسجل في ${day}. هل دُفع قسط آخر؟`,
          ),
        ]
      : []),
  );
  // "قسط مینا رو دادم", where she is the one who pays: it may be what we owe her.
  if (!isReceivable(plan) || !isPaidByMe(asked.text)) return card;
  const ratherMarks = slots.marks.map((mark): Mark => (mark.slot === 'what' ? { ...mark, slot: 'who' } : mark));
  return { ...card, rather: 't.paid_back', ratherMarks, isEither: true };
}
const mostAtOnce = 6;

const withoutInstalment = (said: string) => said.replace(/^(?:ال)?قسط\s+/u, '');

const instalment: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, recordsOf } = basis;
  // Nobody has written that loan down: its money went all the same.
  const unlisted = asUnlisted(slots);
  if (unlisted) return asked.answerAs('t.expense', unlisted);
  const open = recordsOf('aghsat', Aghsat).filter((plan) => !isSettled(plan));
  const parts = slots.all('what', 'what2');
  // Who paid it names no loan, unless it is theirs.
  const whose = slots.all('who').flatMap((said) => slots.named(said, 'plan', 'person').map(({ id }) => id));
  const theirs = open.filter(({ id, contractId }) => whose.includes(id) || whose.includes(contractId ?? ''));
  const found = parts.length > 0 ? only(asked, open, ({ title }) => title, 'plan', ['what', 'what2']) : theirs;
  if (isAnswer(found)) {
    if (!slots.has('amount')) return { ...found, links: [loanList(basis)] };
    const said = parts.map(withoutInstalment).join(' ');
    const which = t('کدام قسط؟', 'Which installment?', 'أي قسط؟');
    const own = open.filter((plan) => !isReceivable(plan));
    const sum = slots.money();
    const isAsMuch = (plan: Aghsat) => sum !== undefined && [sum.rials, ...sum.perhaps].includes(dueOf(basis, plan));
    const likeliest = own.toSorted((a, b) => Number(isAsMuch(b)) - Number(isAsMuch(a)));
    const text = `${unknown(basis, said).text} ${which}`;
    return whichOf(
      basis,
      { text, said: t(`قسط ${said}`, `Installment: ${said}`, `قسط ${said}`) },
      likeliest.map(({ title }) => title),
    );
  }
  const isNamed = found.length > 0;
  const placeOf = ({ id }: Aghsat) => parts.findIndex((said) => slots.named(said, 'plan').some((one) => one.id === id));
  const named = isNamed ? found.toSorted((a, b) => placeOf(a) - placeOf(b)) : open;
  const own = isNamed ? named : named.filter((plan) => !isReceivable(plan));
  // "قسطم کشید، ۳ و ۹۰۰": only one of them is as much.
  const said = own.length > 1 ? slots.money() : undefined;
  const exact = said ? own.filter((plan) => [said.rials, ...said.perhaps].includes(dueOf(basis, plan))) : [];
  const [plan, ...others] = exact.length === 1 ? exact : own;
  if (!plan)
    return { text: t('قسط بازی نیست.', 'No installments are open.', 'لا أقساط مفتوحة.'), links: [loanList(basis)] };
  // "قسط ماشین و یخچال رو دادم"
  if (others.length > 0 && isNamed && parts.length > 1) {
    const beside = slots.marks.filter(({ slot }) => slot !== 'what' && slot !== 'what2' && slot !== 'amount');
    const next = others.map(({ title }): Mark => ({ slot: 'what', said: title }));
    return withNext('t.instalment', instalmentPaid(asked, plan), [...next, ...beside]);
  }
  if (others.length === 0) return instalmentPaid(asked, plan);
  const options = own.map(({ title }) => ({ said: title, label: title }));
  return { text: t('کدام قسط؟', 'Which installment?', 'أي قسط؟'), ask: { slot: 'what', options } };
};

/** In rials: what is paid a month. */
const usualInstalments = [5_000_000, 300_000_000];
const usualPrincipals = [100_000_000, 10_000_000_000];
const monthsOfYear = 12;

/** "سه ساله" are 36, "۴۸ ماهه" 48. */
function countOf({ slots }: Asked): number | undefined {
  const count = slots.count();
  const [said = ''] = slots.all('count');
  return count && Math.round(count * (readPer(said)?.per === 'year' ? monthsOfYear : 1));
}

const newLoan: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, language, now } = basis;
  const saidEach = sumSaid(asked, usualInstalments, loanList(basis), 'each');
  const saidWhole = sumSaid(asked, usualPrincipals, loanList(basis));
  for (const sum of [saidEach, saidWhole]) if (sum !== undefined && typeof sum !== 'number') return sum;
  const [each, whole] = [saidEach, saidWhole] as (number | undefined)[];
  const count = countOf(asked) ?? (each && whole && whole % each === 0 ? whole / each : undefined);
  const title = joined(basis, slots.all('what', 'what2')) || t('وام', 'Loan', 'قرض');
  if (!count || count < 2) return missing(t('در چند قسط؟', 'In how many installments?', 'على كم قسط؟'), 'count');
  if (!each) {
    const ask = t('هر قسط چقدر است؟', 'How much is each installment?', 'كم كل قسط؟');
    // "۴۸۰ هزار، ۱۲ قسط" may be each or all of them.
    const sums = whole ? [Math.round(whole / count / thousandTomans) * thousandTomans, whole] : [];
    const options = sums.map((rials) => ({ said: `${rials} ریال`, label: money.ofRials(rials) }));
    return { text: ask, ask: { slot: 'each', ...(options.length > 0 && { options }) } };
  }
  // "۴ قسط از اول بهمن"
  const ahead =
    slots.has('due') || read(asked.text).has('newest') ? undefined : slots.aheadIn(unmarked(asked.text, slots.marks));
  const said = ahead ?? slots.all('due')[0]?.replace(/^(?:من|از|since|from|starting|beginning)\s+/iu, '');
  const begin = slots.with(said ? [{ slot: 'due', said }] : []);
  const then = begin.period('due', false);
  // "از اول دی" is this Dey, where that began some days ago.
  const isRunning = then !== undefined && +then.from < now && now - +then.from < longestSince;
  const first = isRunning ? then.from : (begin.day('due') ?? addJalaliMonths(new Date(now), 1));
  const principal = whole && whole > each ? whole : undefined;
  return prepared(
    basis,
    {
      ...{ type: 'create_installment', summary: title },
      payload: {
        ...{ title, headline: title, total: each * count },
        plan: {
          ...{ installmentCount: count, installmentAmount: each, firstDueDateIso: first.toISOString() },
          ...(principal && { principal }),
        },
      },
      fields: [
        ...field(
          t('قسط‌ها', 'Installments', 'الأقساط'),
          `${formatNumber(count, { language })} × ${money.ofRials(each)}`,
        ),
        ...field(t(...words.amount), principal && money.ofRials(principal)),
        ...field(t('اولین قسط', 'First one', 'القسط الأول'), formatJalaliDateLong(first, language)),
      ],
    },
    {
      ...{ rials: each * count, count, day: first },
      shown: [{ slot: 'due', said: formatJalaliDateLong(first, language) }],
    },
  );
};
const thousandTomans = 10_000;
const longestSince = 60 * dayMs;

const usesOfCheque: readonly SlotName[] = ['what', 'who', 'amount', 'due', 'account'];

export const paperForms = {
  ...formRows('t.cheque_given', {
    ...{ tell: cheque, key: 'create_cheque', uses: usesOfCheque, source: 'draft_cheque' },
    label: ['چکی که دادی', 'A cheque that you wrote', 'شيك حررته'],
  }),
  ...formRows('t.cheque_got', {
    ...{ tell: cheque, key: 'create_cheque', uses: usesOfCheque, source: 'draft_cheque' },
    label: ['چکی که گرفتی', 'A cheque that you got', 'شيك استلمته'],
  }),
  ...formRows('t.cheque_cashed', {
    ...{ tell: cashed, key: 'clear_cheque', uses: ['what', 'who', 'account'], source: 'list_cheques' },
    label: ['وصول یا برگشت یک چک', 'A cheque was cashed or bounced', 'صرف شيك أو ارتداده'],
  }),
  ...formRows('t.instalment', {
    ...{ tell: instalment, key: 'pay_installment', uses: ['what', 'who', 'amount', 'account', 'when'] },
    ...{ source: 'draft_installment_payment', label: ['قسطی که پرداختی', 'An installment that was paid', 'قسط دُفع'] },
  }),
  ...formRows('t.new_loan', {
    ...{ tell: newLoan, key: 'create_loan', uses: ['what', 'who', 'amount'], source: 'list_installments' },
    label: ['وام یا خرید قسطی تازه', 'A new loan or purchase by installments', 'قرض أو شراء جديد بالأقساط'],
  }),
};
