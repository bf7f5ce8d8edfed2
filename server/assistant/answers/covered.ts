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
import { type Answer, type Asked, formRows, type Mark, markOf, type Tell } from '../form.ts';
import { focusOf } from '../just-told.ts';
import { linksTo } from '../pages.ts';
import { dayOf, joined, yesOrNo } from '../say.ts';
import { periodAround } from '../slots/calendar.ts';
import { saysOwnAccount } from '../slots/slots.ts';
import { tellingWords } from '../telling.ts';
import { dueOf } from '../told/card.ts';
import { isGivenName } from '../words/people.ts';
import { accountOf, isIncome, namedIn, nextOfEach, nextText, timeIn } from './dues.ts';

const most = 10;

/** "If Reza pays it back", "once Mina's cheque comes": what is expected until then from whoever is named beside it. */
function comingFor({ basis, slots, text }: Asked, dues: readonly ToPay[]): readonly OpenDue[] {
  const isOwn = (word: string) => dues.some(({ title }) => slots.isCalled(title ?? '', word));
  const places = slots.all('account').flatMap(tellingWords);
  const people = tellingWords(text).filter((word) => isGivenName(word) && !isOwn(word) && !places.includes(word));
  const cheques = tellingWords(text).filter((word) => kindsSaid(word).includes('cheque')).length;
  const isOfCheque = cheques > dues.filter(({ kind }) => kind === 'chek').length;
  const isMeant = ({ flow, kind, title, date }: OpenDue) =>
    flow === 'in' &&
    (kind === 'chek') === isOfCheque &&
    dayNumber(date) <= dayNumber(dues.at(-1)!.date) &&
    people.some((word) => slots.isCalled(title ?? '', word));
  // "Even if Mina's cheque bounces?"
  return denied.test(text) ? [] : allDues(basis).filter(isMeant);
}
export const denied =
  /(?<!\p{L})(?:برگشت\p{L}*|ن(?:یا?د|ده|دن|دهد|دهند|شه|شد|رسه|رسید)|(?:does|did|wo)n['’]t|not|never|bounces?|ما|لم|لا)(?!\p{L})/iu;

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
export function lastsAlone(asked: Asked): Answer | undefined {
  const { answerAs, basis, form, slots, text, told } = asked;
  const { t, money, now, language, advice } = basis;
  const spoken = slots.has('account') || !saysThat.test(text) ? undefined : focusOf(told);
  const said = slots.marks.flatMap((mark) => (mark.slot === 'account' ? slots.named(mark.said, 'account') : []));
  const own =
    !slots.has('account') && saysOwnAccount(text) ? accountsNamed({ basis, slots }, t('من', 'me', 'أنا')) : said;
  const ids = new Set(spoken?.kind === 'account' ? [spoken.id] : own.map(({ id }) => id));
  const { accounts, balances } = booksFor(basis, now);
  const account = ids.size === 1 ? accounts.find(({ id }) => ids.has(id)) : undefined;
  const { name, day, ...time } = slots.dueTime() ?? timeIn({ slots, text }) ?? periodAround(now, 'month', language);
  // "Will we be short before the wages come?" is asked of all that can be spent.
  const { atHand, nextIncome } = advice;
  const isToPayday = day !== undefined && dayNumber(day) === dayNumber(nextIncome.date);
  if (!account && (!isToPayday || ids.size > 0 || form === 'plan.may')) return;
  slots.in('account');
  // "با این پول اجاره ماه بعد در میاد؟"
  const [one] = slots.has('what') ? [] : nextOfEach(asked);
  if (one && account)
    return answerAs('due.covered', [...markOf('account', account.name), ...markOf('what', one.title ?? '')]);
  // What is due on the payday itself goes off it, too, and the wage of that day is no help until then.
  const to = day ? startOfDay(day, 1) : time.to;
  const lastDay = dayNumber(day ?? time.to);
  const there = allDues(basis).filter(
    (one) =>
      (account ? accountOf(one) === account.id : one.flow === 'out' && atHand.isAtHand(accountOf(one))) &&
      dayNumber(one.date) < (one.flow === 'in' ? lastDay : dayNumber(to)) &&
      !(isLate(basis, one) && one.flow === 'in'),
  );
  const [owed, comes] = ['out', 'in'].map((flow) =>
    sumOfDues(
      basis,
      there.filter((one) => one.flow === flow),
    ),
  ) as [number, number];
  const holds = account ? (balances.get(account.id) ?? 0) : atHand.rials - atHand.setAside;
  const left = holds + comes - owed;
  const aDay = left / Math.max(lastDay - dayNumber(now), 1);
  const [has, due, coming, rest, each] = [holds, owed, comes, Math.abs(left), roundDown(aDay)].map((rials) =>
    money.ofRials(rials),
  );
  const parts = [
    account
      ? t(`«${account.name}» ${has} دارد`, `“${account.name}” holds ${has}`, `في «${account.name}» ${has}`)
      : t(`${has} دم دستت است`, `you have ${has} at hand`, `المتاح لديك ${has}`),
    comes > 0 && t(`${coming} به آن می‌آید`, `${coming} comes in`, `يصله ${coming}`),
    owed > 0 && t(`${due} سررسید از آن می‌رود`, `${due} is due from it`, `يُستحق منه ${due}`),
  ].filter((part) => part !== false);
  const end =
    left < 0
      ? `${t(`${rest} کم است.`, `It lacks ${rest}.`, `ينقصه ${rest}.`)} ${account ? fromOthers(basis, account.id, -left) : ''}`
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
      rows: account ? [{ kind: 'account', id: account.id, name: account.name }] : [],
    },
    links: linksTo(basis, 'due'),
  };
}
const saysThat =
  /(?<!\p{L})(?:(?:با|از)\s?(?:این|اون|همین|همون)(?! (?:ماه|هفته|سال|روز))|(?:will|would|does|can|could) (?:it|that|this)|هاد|بي?كفي|[يت]كفي(?= ل))(?!\p{L})/iu;

/** Whatever else leaves that account before them counts, too. */
function ofThese(asked: Asked, dues: readonly ToPay[], accountId: string, account: string): Answer {
  const { basis } = asked;
  const { t, money, now } = basis;
  const { balances } = booksFor(basis, now);
  const { date } = dues.at(-1)!;
  const isEarlier = (one: OpenDue) =>
    !dues.includes(one) && one.flow === 'out' && dayNumber(one.date) < dayNumber(date);
  const earlier = sumOfDues(
    basis,
    allDues(basis).filter((one) => isEarlier(one) && accountOf(one) === accountId),
  );
  const coming = comingFor(asked, dues);
  const needed = dues.reduce((all, one) => all + rialsOfDue(basis, one), 0);
  const alone = needed - (balances.get(accountId) ?? 0) - sumOfDues(basis, coming);
  const lacking = alone + earlier;
  const [whole, missing, missingAlone, before] = [needed, lacking, alone, earlier].map((rials) => money.ofRials(rials));
  const each = dues.map((one) => {
    const of = [money.ofRials(rialsOfDue(basis, one)), dayOfDue(basis, one.date)].join(t('، ', ', ', '، '));
    return `${nameOfDue(basis, one)} (${of})`;
  });
  const inAll = dues.length > 1 ? t(`، روی هم ${whole}،`, `, ${whole} in all`, `، المجموع ${whole}`) : '';
  const things = joined(basis, each) + inAll;
  const verdict =
    lacking <= 0
      ? t(
          `بله. برای ${things} در «${account}» پول کافی هست.`,
          `Yes. “${account}” holds enough for it: ${things}.`,
          `نعم. في «${account}» ما يكفي له: ${things}.`,
        )
      : alone > 0
        ? t(
            `نه هنوز. برای ${things} در «${account}» ${missingAlone} کم است.`,
            `Not yet. “${account}” lacks ${missingAlone} for it: ${things}.`,
            `ليس بعد. ينقص «${account}» ${missingAlone} له: ${things}.`,
          )
        : t(
            `نه کاملاً. پول ${things} الان در «${account}» هست.`,
            `Not quite. “${account}” holds enough for it now: ${things}.`,
            `ليس تمامًا. في «${account}» الآن ما يكفي له: ${things}.`,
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
    facts: {
      ...{ yes: lacking <= 0, rials: Math.max(lacking, 0), day: date },
      rows: dues.map((one) => rowOfDue(basis, one)),
    },
  };
}

/** The cheque that was just written down is on its card, and not yet in the books. */
function onCard({ basis, last, slots }: Asked): ToPay | undefined {
  const isOther = ({ slot, said }: Mark) => slot !== 'account' && !last?.marks.some((one) => one.said === said);
  if (last?.form !== 't.cheque_given' || slots.marks.some(isOther)) return;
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
  // "و پولش تو حساب هست؟", of the installment that was just told
  const spoken =
    isOfCheques && !slots.has('what', 'who') && kindsSaid(asked.text).length === 0 ? focusOf(asked.told) : undefined;
  if (spoken?.kind === 'plan') return asked.answerAs('due.covered', [...slots.marks, ...markOf('what', spoken.name)]);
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
  if (from) return ofThese(asked, [written], from.id, from.name);
  const links = linksTo(basis, 'due');
  const all = allDues(basis).filter(({ flow, kind }) => flow === 'out' && (!isOfCheques || kind === 'chek'));
  const each = nextOfEach(asked);
  const isOfSeveral = each.length > 1;
  const named = isOfSeveral ? each : namedIn(asked, all);
  // What comes in needs no cover: "چک مینا پولش هست؟"
  if ('text' in named) return isOfCheques ? asked.answerAs('cheque.when') : named;
  const isOne = slots.in('what', 'what2', 'who').some(({ said }) => !isIncome(slots, said)) || isOfCheques;
  // "Is there enough in the house account to see us through?"
  const alone = isOne ? undefined : lastsAlone(asked);
  if (alone) return alone;
  const on = isOne && !isOfSeveral ? (slots.period('when', true) ?? slots.period('due')) : undefined;
  const sum = isOfCheques ? slots.money() : undefined;
  const isMeant = (one: OpenDue) =>
    (!on || (dayNumber(one.date) >= dayNumber(on.from) && dayNumber(one.date) < dayNumber(on.to))) &&
    (!sum || [sum.rials, ...sum.perhaps].includes(rialsOfDue(basis, one)));
  // "And in Bahman?" is no longer about the cheque of this month.
  const then = [named, isOfCheques ? all : []].map((some) => some.filter(isMeant)).find(({ length }) => length > 0);
  // "At the end of the month" it may be a day or two before.
  const isNear = on?.kind === 'day' && slots.naming('what', 'who').length > 0;
  const found = then ?? (isOfCheques && !isNear ? [] : named);
  const until = slots.dueTime();
  // Of "the installment" on Amir's account it is the one that is paid from there.
  const first = found.find((one) => said.has(accountOf(one) ?? '')) ?? found[0];
  if (!first) {
    const none = t('سررسیدی در پیش نیست.', 'Nothing is due.', 'لا شيء مستحق.');
    const text = [on && `${on.name}${t('،', ':', ':')}`, none, nextText(basis, named[0])].filter(Boolean).join(' ');
    return { text, facts: { yes: true, rials: 0 }, links };
  }
  // "Is there money for the cheques?" is asked of all.
  const meant = isOfSeveral || isOfCheques ? found : [first];
  const account = accounts.find(({ id }) =>
    said.size > 0 ? said.has(id) : meant.every((one) => accountOf(one) === id),
  );
  if (account && (isOne || said.size > 0)) return { ...ofThese(asked, meant, account.id, account.name), links };
  // Beyond this month usual spending counts, too.
  if (until && monthsUntil(basis, startOfDay(until.to, -1)) > 0) return asked.answerAs('plan.month_end');
  const shortOn = advice.shortOn && (!until || advice.shortOn.day < dayNumber(until.to)) ? advice.shortOn : null;
  const [day, lacking] = [
    shortOn && dayOf(basis, startOfDay(now, shortOn.day - dayNumber(now))),
    money.ofRials(shortOn?.rials ?? 0),
  ];
  return {
    text: shortOn
      ? t(`نه؛ ${day} ${lacking} کم می‌آوری.`, `No: ${lacking} short on ${day}.`, `لا؛ في ${day} سينقصك ${lacking}.`)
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
