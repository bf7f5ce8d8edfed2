// Whether the money is there for what has to be paid: on its own account, or until a day.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { roundDown } from '#core/model/plan/split.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { allDues, dayOfDue, isLate, nameOfDue, rialsOfDue, rowOfDue, sumOfDues, type ToPay } from '../books/dues.ts';
import { kindsSaid } from '../books/held.ts';
import { monthsUntil } from '../books/months.ts';
import { accountsNamed, accountsOf } from '../books/usual.ts';
import { type Answer, type Asked, formRows, type Mark, markOf, type Tell } from '../form.ts';
import { focusOf } from '../just-told.ts';
import { linksTo } from '../pages.ts';
import { read, refersBack, saysNothing } from '../referring-words.ts';
import { dayOf, joined, yesOrNo } from '../say.ts';
import { periodAround } from '../slots/calendar.ts';
import { saysOwnAccount } from '../slots/slots.ts';
import { denied, saysOwnWage, tellingWords } from '../telling.ts';
import { isGivenName } from '../words/people.ts';
import { accountOf, areMany, isIncome, namedIn, nextOfEach, nextText, timeIn } from './dues.ts';
import { mustMove, placeIn } from './supposed.ts';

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

/** What one account lacks may lie on the others. */
function fromOthers(basis: Basis, accountId: string, lacking: number): string {
  const { t } = basis;
  const { balances } = booksFor(basis, basis.now);
  const elsewhere = [...balances.values()].reduce((all, rials) => all + rials, -(balances.get(accountId) ?? 0));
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
  const { basis, form, slots, text, told } = asked;
  const { t, money, now, language, advice } = basis;
  const last = slots.has('account') ? undefined : focusOf(told);
  // "And how much more may I spend?", after what is left for food
  const spentOn = asked.last?.form === 'spent.sum' ? slots.with(asked.last.marks).all('what') : [];
  const [thing] = last?.kind === 'budget' ? [last.name] : spentOn;
  const budget = form === 'plan.may' && thing ? asked.answerAs('budget.left', markOf('what', thing)) : undefined;
  if (budget?.facts?.rows?.length) return budget;
  const spoken = saysThat.test(text) ? last : undefined;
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
  // What is due on the payday itself goes off it, too, and the wage of that day is no help until then.
  const to = day ? startOfDay(day, 1) : time.to;
  const lastDay = dayNumber(day ?? time.to);
  const there = allDues(basis).filter(
    (one) =>
      (account ? accountOf(one) === account.id : one.flow === 'out' && atHand.isAtHand(accountOf(one))) &&
      dayNumber(one.date) < (one.flow === 'in' ? lastDay : dayNumber(to)) &&
      !(isLate(basis, one) && one.flow === 'in'),
  );
  const flowing = (flow: OpenDue['flow']) => there.filter((one) => one.flow === flow);
  const [owed, comes] = [sumOfDues(basis, flowing('out')), sumOfDues(basis, flowing('in'))];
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
  const isThere = (one: OpenDue) => !dues.includes(one) && one.flow === 'out' && accountOf(one) === accountId;
  const isEarlier = (one: OpenDue) => isThere(one) && dayNumber(one.date) < dayNumber(date);
  const earlier = sumOfDues(basis, allDues(basis).filter(isEarlier));
  const coming = comingFor(asked, dues);
  const needed = dues.reduce((all, one) => all + rialsOfDue(basis, one), 0);
  const alone = needed - (balances.get(accountId) ?? 0) - sumOfDues(basis, coming);
  const lacking = alone + earlier;
  const sums = [needed, lacking, alone > 0 ? alone : lacking, earlier, -alone];
  const [whole, missing, missingAlone, others, rest] = sums.map((rials) => money.ofRials(rials));
  const each = dues.map((one) => {
    const of = [money.ofRials(rialsOfDue(basis, one)), dayOfDue(basis, one.date)].join(t('، ', ', ', '، '));
    return `${nameOfDue(basis, one)} (${of})`;
  });
  const inAll = dues.length > 1 ? t(`، روی هم ${whole}،`, `, ${whole} in all`, `، المجموع ${whole}`) : '';
  const things = joined(basis, each) + inAll;
  const verdict =
    lacking <= 0
      ? t(
          `بله. برای ${things} در «${account}» پول کافی هست و ${rest} می‌ماند.`,
          `Yes. “${account}” holds enough for it, with ${rest} left: ${things}.`,
          `نعم. في «${account}» ما يكفي له ويبقى ${rest}: ${things}.`,
        )
      : t(
          `نه هنوز. برای ${things} در «${account}» ${missingAlone} کم است.`,
          `Not yet. “${account}” lacks ${missingAlone} for it: ${things}.`,
          `ليس بعد. ينقص «${account}» ${missingAlone} له: ${things}.`,
        );
  const nameOf = (one: OpenDue) => `${nameOfDue(basis, one)} (${money.ofRials(rialsOfDue(basis, one))})`;
  const expected = joined(basis, coming.map(nameOf));
  const parts = [
    expected && t(`با ${expected}:`, `With ${expected}:`, `مع ${expected}:`),
    verdict,
    lacking > 0 &&
      earlier > 0 &&
      t(
        `پیش از آن ${others} دیگر هم از همین حساب می‌رود؛ با آن ${missing} کم است.`,
        `Before that another ${others} is taken from there: with that it lacks ${missing}.`,
        `وقبله يُسحب منه ${others} أخرى؛ ومعها ينقصه ${missing}.`,
      ),
    lacking > 0 && fromOthers(basis, accountId, lacking),
  ];
  return {
    text: parts.filter(Boolean).join(' '),
    facts: {
      // "And what would be left?" is reckoned from what they take.
      ...{ yes: lacking <= 0, rials: needed, day: date },
      rows: dues.map((one) => rowOfDue(basis, one)),
    },
  };
}

/** "و پولش تو حساب هست؟", "is there enough for this cheque?": of the one that was just told. */
function justTold({ basis, form, slots, text, told }: Asked) {
  const { id, kind, name } = (slots.naming('what', 'who').length === 0 && focusOf(told)) || {};
  const isMeant =
    (form === 'cheque.covered' || refersBack(text)) &&
    !tellingWords(text).some(areMany) &&
    kindsSaid(text).every((said) => said === kind) &&
    allDues(basis).some((one) => one.flow === 'out' && [one.id, one.record.id].includes(id!));
  return isMeant && name ? { name, form: kind === 'cheque' ? 'cheque.covered' : 'due.covered' } : undefined;
}

/** "پولش تو کارت حقوق هست؟", "موجودی حساب ملی براش کافیه", after the cheque */
export function enoughForIt(asked: Asked): Answer | undefined {
  const said = asked.slots.marks.filter((mark) => asked.text.includes(mark.said));
  const due = justTold({ ...asked, form: 'cheque.covered', slots: asked.slots.with(said) });
  return due && asked.answerAs(due.form, [...said, ...markOf('what', due.name)]);
}

/** One is taken from its own account, however much lies on the others; all together live from all that is at hand. */
const covered: Tell = (whole) => {
  const { basis, form, text } = whole;
  const { t, money, now, advice } = basis;
  const isOfCheques = form === 'cheque.covered';
  // "Or must I take it from my wage?" tells no day.
  const isSource = ({ slot, said }: Mark) => slot === 'when' && /^(?:از|من|from)\s/iu.test(said) && saysOwnWage(said);
  // "به خرج خانه" speaks of no rent.
  const own = accountsOf(basis).filter(({ name }) => text.includes(name));
  const isPlace = (mark: Mark) =>
    whole.slots.in('what', 'who').includes(mark) && own.some(({ name }) => name.includes(mark.said));
  const isOther = (mark: Mark) => isSource(mark) || isPlace(mark) || (mark.slot === 'what' && saysNothing(mark.said));
  const slots = whole.slots.with(whole.slots.marks.filter((mark) => !isOther(mark)));
  const asked = { ...whole, slots };
  const spoken = justTold(asked);
  if (spoken) return asked.answerAs(spoken.form, [...slots.in('account', 'when'), ...markOf('what', spoken.name)]);
  // "Is my salary enough for the rent and the loans?"
  const isOfWages = tellingWords(text).some((word) => isIncome(slots, word)) && !slots.has('account');
  if (isOfWages && (slots.has('what') || kindsSaid(text).includes('plan')) && !isOfCheques)
    return asked.answerAs('plan.after');
  const { accounts } = booksFor(basis, now);
  // "پول پس‌انداز به چک مبل میرسه؟"
  // "How much must I move there from my own?": a cheque is taken from its own account.
  const isToMove = isOfCheques && mustMove.test(asked.text) && read(asked.text).has('amount');
  const places = isToMove ? [] : [slots.all('account'), placeIn(asked) ?? []].flat();
  const said = new Set(places.flatMap((one) => slots.named(one, 'account').map(({ id }) => id)));
  const links = linksTo(basis, 'due');
  const all = allDues(basis).filter(({ flow, kind }) => flow === 'out' && (!isOfCheques || kind === 'chek'));
  const each = nextOfEach(asked);
  const isOfSeveral = each.length > 1;
  const called = isOfSeveral ? each : namedIn(asked, all);
  const named = 'text' in called && each.length > 0 ? each : called;
  // What comes in needs no cover: "چک مینا پولش هست؟"
  if ('text' in named) return isOfCheques ? asked.answerAs('cheque.when') : named;
  const isOne = slots.in('what', 'what2', 'who').some(({ said }) => !isIncome(slots, said)) || isOfCheques;
  // "Is there enough in the house account to see us through?"
  const alone = isOne ? undefined : lastsAlone(asked);
  if (alone) return alone;
  const on = isOne && (isOfCheques || !isOfSeveral) ? (slots.period('when', true) ?? slots.period('due')) : undefined;
  const sum = isOfCheques ? slots.money() : undefined;
  const isMeant = (one: OpenDue) =>
    (!on || (dayNumber(one.date) >= dayNumber(on.from) && dayNumber(one.date) < dayNumber(on.to))) &&
    (!sum || [sum.rials, ...sum.perhaps].includes(rialsOfDue(basis, one)));
  // "And in Bahman?" is no longer about the cheque of this month.
  const then = [named, isOfCheques ? all : []].map((some) => some.filter(isMeant)).find(({ length }) => length > 0);
  // "At the end of the month" it may be a day or two before.
  const isNear = on?.kind === 'day' && slots.naming('what', 'who').length > 0;
  const isSaid = slots.in('when', 'due').some((mark) => text.includes(mark.said));
  const found = then ?? (isOfCheques && isSaid && !isNear ? [] : named);
  const until = slots.dueTime();
  // Of "the installment" on Amir's account it is the one that is paid from there.
  const first = found.find((one) => said.has(accountOf(one) ?? '')) ?? found[0];
  const none = t('سررسیدی در پیش نیست.', 'Nothing is due.', 'لا شيء مستحق.');
  if (!first) return { text: `${none} ${nextText(basis, named[0])}`.trim(), facts: { yes: true, rials: 0 }, links };
  // "Is there money for the cheques?" is asked of all.
  const isOfMany = isOfCheques && (tellingWords(text).some(areMany) || read(text).has('pair', 'together'));
  const meant = isOfSeveral || isOfMany ? found : [first];
  const account = accounts.find(({ id }) =>
    said.size > 0
      ? said.has(id)
      : // What is owed to people is paid from any.
        meant.every((one) => (one.kind === 'talab' && isOfSeveral) || accountOf(one) === id),
  );
  const told = account && (isOne || said.size > 0) ? ofThese(asked, meant, account.id, account.name) : undefined;
  // Who asks how much wants no "yes".
  if (told) return { ...told, text: isToMove ? told.text.replace(/^[\p{L}\s]+\. /u, '') : told.text, links };
  // Beyond this month usual spending counts, too.
  if (until && monthsUntil(basis, startOfDay(until.to, -1)) > 0) return asked.answerAs('plan.month_end');
  const shortOn = advice.shortOn && (!until || advice.shortOn.day < dayNumber(until.to)) ? advice.shortOn : null;
  const day = shortOn && dayOf(basis, startOfDay(now, shortOn.day - dayNumber(now)));
  const lacking = money.ofRials(shortOn?.rials ?? 0);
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
