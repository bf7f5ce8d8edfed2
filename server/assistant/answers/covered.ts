// Whether the money is there for what has to be paid: on its own account, or until a day.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { roundDown } from '#core/model/plan/split.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { allDues, dayOfDue, isLate, nameOfDue, rialsOfDue, rowOfDue, sumOfDues, type ToPay } from '../books/dues.ts';
import { kindsSaid } from '../books/held.ts';
import { monthsUntil } from '../books/months.ts';
import { accountsNamed } from '../books/usual.ts';
import { type Answer, type Asked, formRows, type Tell, unmarked } from '../form.ts';
import { focusOf } from '../just-told.ts';
import { linksTo } from '../pages.ts';
import { dayOf, joined, yesOrNo } from '../say.ts';
import { periodAround } from '../slots/calendar.ts';
import { saysOwnAccount } from '../slots/slots.ts';
import { tellingWords } from '../telling.ts';
import { dueOf } from '../told/card.ts';
import { isGivenName } from '../words/people.ts';
import { accountOf, isIncome, namedIn, nextText, timeIn } from './dues.ts';

const most = 10;

/** "If Reza pays it back", "once Mina's cheque comes": what is expected until then from whoever is named beside it. */
function comingFor({ basis, slots, text }: Asked, due: ToPay): readonly OpenDue[] {
  const people = tellingWords(text).filter((word) => isGivenName(word) && !slots.isCalled(due.title ?? '', word));
  const cheques = tellingWords(text).filter((word) => kindsSaid(word).includes('cheque')).length;
  const isOfCheque = cheques > (due.kind === 'chek' ? 1 : 0);
  const isMeant = ({ flow, kind, title, date }: OpenDue) =>
    flow === 'in' &&
    (kind === 'chek') === isOfCheque &&
    dayNumber(date) <= dayNumber(due.date) &&
    people.some((word) => slots.isCalled(title ?? '', word));
  return allDues(basis).filter(isMeant);
}

/** What one account lacks may lie on the others. */
function fromOthers(basis: Basis, accountId: string, lacking: number): string {
  const { t } = basis;
  const elsewhere = [...booksFor(basis, basis.now).balances].reduce(
    (all, [id, rials]) => (id === accountId ? all : all + rials),
    0,
  );
  return elsewhere >= lacking
    ? t(
        'پولش در حساب‌های دیگرت هست؛ تا آن روز جابه‌جا کن.',
        'Your other accounts hold it: move it by then.',
        'المال في حساباتك الأخرى؛ انقله قبل ذلك اليوم.',
      )
    : t('تا آن روز جورش کن.', 'Find it by then.', 'دبّره قبل ذلك اليوم.');
}

/** "Will the house card last until the end of the month?", or "that", once it was told: other accounts do not count. */
export function lastsAlone({ answerAs, basis, form, slots, text, told }: Asked): Answer | undefined {
  const { t, money, now, language } = basis;
  const spoken = slots.has('account') || !saysThat.test(text) ? undefined : focusOf(told);
  const said = slots.marks.flatMap((mark) => (mark.slot === 'account' ? slots.named(mark.said, 'account') : []));
  const own =
    !slots.has('account') && saysOwnAccount(text) ? accountsNamed({ basis, slots }, t('من', 'me', 'أنا')) : said;
  const ids = new Set(spoken?.kind === 'account' ? [spoken.id] : own.map(({ id }) => id));
  const { accounts, balances } = booksFor(basis, now);
  const account = ids.size === 1 ? accounts.find(({ id }) => ids.has(id)) : undefined;
  if (!account) return;
  slots.in('account');
  // "با این پول اجاره ماه بعد در میاد؟"
  const isDue = (word: string) =>
    !slots.isCalled(account.name, word) && slots.named(word, 'rule', 'plan', 'cheque').length === 1;
  const thing = tellingWords(unmarked(text, slots.marks)).find(isDue);
  if (thing && !slots.has('what'))
    return answerAs('due.covered', [
      { slot: 'account', said: account.name },
      { slot: 'what', said: thing },
    ]);
  const { name, day, ...time } = slots.dueTime() ?? timeIn({ slots, text }) ?? periodAround(now, 'month', language);
  // What is due on the payday itself goes off it, too, and the wage of that day is no help until then.
  const to = day ? startOfDay(day, 1) : time.to;
  const lastDay = dayNumber(day ?? time.to);
  const there = allDues(basis).filter(
    (one) =>
      accountOf(one) === account.id &&
      dayNumber(one.date) < (one.flow === 'in' ? lastDay : dayNumber(to)) &&
      !(isLate(basis, one) && one.flow === 'in'),
  );
  const [owed, comes] = ['out', 'in'].map((flow) =>
    sumOfDues(
      basis,
      there.filter((one) => one.flow === flow),
    ),
  ) as [number, number];
  const holds = balances.get(account.id) ?? 0;
  const left = holds + comes - owed;
  const aDay = left / Math.max(lastDay - dayNumber(now), 1);
  const [has, due, coming, rest, each] = [holds, owed, comes, Math.abs(left), roundDown(aDay)].map((rials) =>
    money.ofRials(rials),
  );
  const parts = [
    t(`«${account.name}» ${has} دارد`, `“${account.name}” holds ${has}`, `في «${account.name}» ${has}`),
    comes > 0 && t(`${coming} به آن می‌آید`, `${coming} comes in`, `يصله ${coming}`),
    owed > 0 && t(`${due} سررسید از آن می‌رود`, `${due} is due from it`, `يُستحق منه ${due}`),
  ].filter((part) => part !== false);
  const end =
    left < 0
      ? `${t(`${rest} کم است.`, `It lacks ${rest}.`, `ينقصه ${rest}.`)} ${fromOthers(basis, account.id, -left)}`
      : t(
          `${rest} برای خرج‌های دیگر می‌ماند، روزی ${each}.`,
          `That leaves ${rest} for everything else, ${each} a day.`,
          `يبقى ${rest} لكل ما عداها، أي ${each} يوميًا.`,
        );
  const verdict = left < 0 ? `${yesOrNo(basis, false)}. ` : '';
  return {
    text: `${verdict}${name}${t('،', ':', ':')} ${joined(basis, parts)}. ${end}`,
    facts: {
      yes: left >= 0,
      rials: form === 'plan.may' ? Math.max(aDay, 0) : left,
      rows: [{ kind: 'account', id: account.id, name: account.name }],
    },
    links: linksTo(basis, 'due'),
  };
}
const saysThat =
  /(?<!\p{L})(?:(?:با|از)\s?(?:این|اون|همین|همون)(?! (?:ماه|هفته|سال|روز))|(?:will|would|does|can|could) (?:it|that|this)|هاد|بي?كفي|[يت]كفي(?= ل))(?!\p{L})/iu;

/** Whatever else leaves that account before it counts, too. */
function ofOne(asked: Asked, due: ToPay, accountId: string, account: string): Answer {
  const { basis } = asked;
  const { t, money, now } = basis;
  const { balances } = booksFor(basis, now);
  const isEarlier = (one: OpenDue) => one !== due && one.flow === 'out' && dayNumber(one.date) < dayNumber(due.date);
  const earlier = sumOfDues(
    basis,
    allDues(basis).filter((one) => isEarlier(one) && accountOf(one) === accountId),
  );
  const coming = comingFor(asked, due);
  const alone = rialsOfDue(basis, due) - (balances.get(accountId) ?? 0) - sumOfDues(basis, coming);
  const lacking = alone + earlier;
  const [name, day] = [nameOfDue(basis, due), dayOfDue(basis, due.date)];
  const [sum, missing, missingAlone, before] = [rialsOfDue(basis, due), lacking, alone, earlier].map((rials) =>
    money.ofRials(rials),
  );
  const verdict =
    lacking <= 0
      ? t(
          `بله. برای ${name} (${sum}، ${day}) در «${account}» پول کافی هست.`,
          `Yes. “${account}” holds enough for it: ${name}, ${sum}, ${day}.`,
          `نعم. في «${account}» ما يكفي له: ${name}، ${sum}، ${day}.`,
        )
      : alone > 0
        ? t(
            `نه هنوز. برای ${name} (${sum}، ${day}) در «${account}» ${missingAlone} کم است.`,
            `Not yet. “${account}” lacks ${missingAlone} for it: ${name}, ${sum}, ${day}.`,
            `ليس بعد. ينقص «${account}» ${missingAlone} له: ${name}، ${sum}، ${day}.`,
          )
        : t(
            `نه کاملاً. پول ${name} (${sum}، ${day}) الان در «${account}» هست.`,
            `Not quite. “${account}” holds enough for it now: ${name}, ${sum}, ${day}.`,
            `ليس تمامًا. في «${account}» الآن ما يكفي له: ${name}، ${sum}، ${day}.`,
          );
  const expected = joined(
    basis,
    coming.map((one) => `${nameOfDue(basis, one)} (${money.ofRials(rialsOfDue(basis, one))})`),
  );
  const parts = [
    expected && t(`با ${expected}:`, `With ${expected}:`, `مع ${expected}:`),
    verdict,
    lacking > 0 &&
      earlier > 0 &&
      t(
        `پیش از آن ${before} دیگر هم از همین حساب می‌رود؛ با آن ${missing} کم است.`,
        `Before that another ${before} is taken from there: with that it lacks ${missing}.`,
        `وقبله يُسحب منه ${before} أخرى؛ ومعها ينقصه ${missing}.`,
      ),
    lacking > 0 && fromOthers(basis, accountId, lacking),
  ];
  return {
    text: parts.filter(Boolean).join(' '),
    facts: { yes: lacking <= 0, rials: Math.max(lacking, 0), day: due.date, rows: [rowOfDue(basis, due)] },
  };
}

/** The cheque that was just written down is on its card, and not yet in the books. */
function onCard({ basis, last, slots }: Asked): ToPay | undefined {
  if (last?.form !== 't.cheque_given' || slots.has('what', 'who', 'amount')) return;
  const card = slots.with(last.marks);
  const [sum, date] = [card.money()?.rials, dueOf(card, basis.now)];
  const title = card.all('who')[0] ?? '';
  return sum && date ? { kind: 'chek', id: '', title, date, amount: sum, currencyId: null, flow: 'out' } : undefined;
}

/** One is taken from its own account, however much lies on the others; all together live from all that is at hand. */
const covered: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now, advice } = basis;
  const isOfCheques = form === 'cheque.covered';
  // "Is my salary enough for the rent and the loans?"
  const isOfWages = tellingWords(asked.text).some((word) => isIncome(slots, word)) && !slots.has('account');
  const isOfDues = slots.has('what') || kindsSaid(asked.text).includes('plan');
  if (isOfWages && isOfDues && !isOfCheques) {
    const left = asked.answerAs('plan.after');
    const yes = (left.facts?.rials ?? -1) >= 0;
    return { ...left, text: `${yesOrNo(basis, yes)}. ${left.text}`, facts: { ...left.facts, yes } };
  }
  const { accounts } = booksFor(basis, now);
  const said = new Set(slots.all('account').flatMap((one) => slots.named(one, 'account').map(({ id }) => id)));
  const written = onCard(asked);
  const from = written && accounts.find(({ id }) => said.has(id));
  if (from) return ofOne(asked, written, from.id, from.name);
  const all = allDues(basis).filter(({ flow, kind }) => flow === 'out' && (!isOfCheques || kind === 'chek'));
  const named = namedIn(asked, all);
  // What comes in needs no cover: "چک مینا پولش هست؟"
  if ('text' in named) return isOfCheques ? asked.answerAs('cheque.when') : named;
  const isOne = slots.in('what', 'who').some(({ said }) => !isIncome(slots, said)) || isOfCheques;
  // "Is there enough in the house account to see us through?"
  const alone = isOne ? undefined : lastsAlone(asked);
  if (alone) return alone;
  const on = isOne ? (slots.period('when', true) ?? slots.period('due')) : undefined;
  const sum = isOfCheques ? slots.money() : undefined;
  const isMeant = (one: OpenDue) =>
    (!on || (dayNumber(one.date) >= dayNumber(on.from) && dayNumber(one.date) < dayNumber(on.to))) &&
    (!sum || [sum.rials, ...sum.perhaps].includes(rialsOfDue(basis, one)));
  // "And in Bahman?" is no longer about the cheque of this month.
  const then = [named, isOfCheques ? all : []].map((some) => some.filter(isMeant)).find(({ length }) => length > 0);
  const found = then ?? (isOfCheques ? [] : named);
  const until = slots.dueTime();
  // Of "the installment" on Amir's account it is the one that is paid from there.
  const first = found.find((one) => said.has(accountOf(one) ?? '')) ?? found[0];
  const links = linksTo(basis, 'due');
  if (!first) {
    const none = t('سررسیدی در پیش نیست.', 'Nothing is due.', 'لا شيء مستحق.');
    const text = [on && `${on.name}${t('،', ':', ':')}`, none, nextText(basis, named[0])].filter(Boolean).join(' ');
    return { text, facts: { yes: true, rials: 0 }, links };
  }
  const account = accounts.find(({ id }) => (said.size > 0 ? said.has(id) : id === accountOf(first)));
  if (account && (isOne || said.size > 0)) {
    const one = ofOne(asked, first, account.id, account.name);
    const whole = money.ofRials(sumOfDues(basis, found));
    // "Is there money for the cheques?" is asked of all.
    const others =
      isOfCheques && found.length > 1
        ? t(
            ` ${found.length} چک روی هم ${whole} است.`,
            ` The ${found.length} cheques come to ${whole}.`,
            ` مجموع الشيكات ${whole}.`,
          )
        : '';
    return { ...one, text: one.text + others, links };
  }
  // Beyond this month usual spending counts, too.
  if (until && monthsUntil(basis, startOfDay(until.to, -1)) > 0) return asked.answerAs('plan.month_end');
  const shortOn = advice.shortOn && (!until || advice.shortOn.day < dayNumber(until.to)) ? advice.shortOn : null;
  const [day, lacking] = [
    shortOn && dayOf(basis, startOfDay(now, shortOn.day - dayNumber(now))),
    money.ofRials(shortOn?.rials ?? 0),
  ];
  return {
    text: shortOn
      ? t(
          `نه؛ ${day} ${lacking} کم می‌آوری.`,
          `No: on ${day} you will be ${lacking} short.`,
          `لا؛ في ${day} سينقصك ${lacking}.`,
        )
      : `${t('بله، پولش هست.', 'Yes, the money is there.', 'نعم، المال موجود.')} ${nextText(basis, first)}`,
    facts: { yes: !shortOn, rials: shortOn?.rials ?? 0, rows: found.slice(0, most).map((one) => rowOfDue(basis, one)) },
    links,
  };
};

export const coveredForms = {
  ...formRows('due.covered cheque.covered:cheques_covered', {
    ...{ tell: covered, key: 'dues_covered', uses: ['what', 'who', 'when'], source: 'list_upcoming_dues' },
    label: ['کافی‌بودن پول برای سررسیدها', 'Whether the money is enough for it', 'هل يكفي المال'],
  }),
};
