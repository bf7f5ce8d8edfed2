// What was spent or earned beside another time, another thing, another person or all of it.
import { startOfDay } from '#core/model/day-number.ts';
import { equal } from '#core/model/equal.ts';
import { formatPercent } from '#core/model/format.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { entriesOf, entriesWith, type Found, flowOf, noneThen, picksOf, rowOf, sumOf } from '../books/entries.ts';
import { isOfLoan } from '../books/matters.ts';
import { ofAccount, type Picked } from '../books/picked.ts';
import { accountsNamed, rulesOfFlow } from '../books/usual.ts';
import { type Answer, type Asked, formRows, type Mark, type SlotName, type Tell } from '../form.ts';
import { dayOf, inTime, isAnswer, listed, midway, unknown } from '../say.ts';
import { periodAround, periodFrom } from '../slots/calendar.ts';
import { speaksOfBoth, speaksOfEarning } from '../telling.ts';
import { isGivenName } from '../words/people.ts';
import { spelled, wordsOf } from '../words/spelling.ts';
import { namedRow } from './foremost.ts';
import { rulesOf } from './payment.ts';
import { wholeMonths } from './sums.ts';
import { endOf, timesOf, units, usually } from './two-times.ts';

/** More or less than it mostly is. */
function beyondUsual(asked: Asked, found: Found): Answer {
  const { basis, slots, form } = asked;
  const { t, money, now, language } = basis;
  const period = slots.period() ?? periodAround(now, 'month', language);
  const usual = usually(asked, found, period);
  const entries = found.within({ ...period, to: endOf(period, now) });
  const rials = sumOf(entries);
  if (!usual || rials + usual.rials === 0) return noneThen(basis, found);
  const isMore = rials > usual.rials;
  const percent = usual.rials > 0 ? ` (${formatPercent(Math.abs(rials / usual.rials - 1) * 100, language)})` : '';
  const isSpent = flowOf(form) === 'hazine';
  const isPart = +period.to > +startOfDay(now, 1);
  const [amount, mostly, difference] = [rials, usual.rials, Math.abs(rials - usual.rials)].map((one) =>
    money.ofRials(one),
  );
  const unit = t(...units[period.kind]);
  const text = t(
    `${period.name} ${difference}${percent} ${isMore ? 'بیشتر' : 'کمتر'} از معمول${found.name} ${isSpent ? 'خرج شد' : 'درآمد بود'}: ${amount}، در برابر میانگین ${mostly}${isPart ? ' تا همین روز' : ''} در ${usual.count} ${unit} پیش از آن.`,
    `${period.name}: ${difference}${percent} ${isMore ? 'more' : 'less'} than usual ${isSpent ? 'was spent' : 'came in'}${found.name}: ${amount}, against ${mostly} on average${isPart ? ' by this day' : ''} in the ${usual.count} ${unit} before.`,
    `${period.name}: ${isSpent ? 'صُرف' : 'دخل'} ${difference}${percent} ${isMore ? 'أكثر' : 'أقل'} من المعتاد${found.name}: ${amount} مقابل متوسط ${mostly}${isPart ? ' حتى مثل هذا اليوم' : ''} في ${usual.count} ${unit} قبله.`,
  );
  return {
    text: found.note + text,
    facts: { rials, yes: isMore, count: entries.length, rows: entries.map(rowOf) },
  };
}

const savings = /(?<!\p{L})(?:پس\s?\u200c?انداز|sav(?:ed?|ings?)(?!\p{L})|توفير|[أا]?دخار|وفرنا)/iu;

/** More or less than at another time. */
const compare: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now, language } = basis;
  // "درآمد نرگس بیشتره یا امیر" names no second time, but a second person.
  const isOfTwo = slots.has('what2') && /(?<!\p{L})(?:vs|versus|against|or|یا|أو|لو)(?!\p{L})/iu.test(asked.text);
  if (!slots.has('when2') && (isOfTwo || slots.all('who', 'who2').length > 1)) return versus(asked);
  if (slots.has('when') && !slots.has('when2', 'what', 'who') && speaksOfBoth(asked.text))
    return asked.answerAs('saved.sum');
  // "Did we save more than last year?"
  if (form === 'earned.compare' && savings.test(asked.text) && !slots.has('what', 'who', 'account'))
    return asked.answerAs('saved.sum');
  const against = slots.told('when2');
  // "برق این دوره از دوره‌ی قبل بیشتر شد؟" is about two bills, whenever they came.
  const isOfTurns = against && !against.period && !against.beside && !against.isUsual;
  // So is a wage that rose: what it brought in nine months tells little of that.
  const isOfWage = form === 'earned.compare' && slots.has('what') && rulesOf(asked).length === 1;
  if ((isOfTurns && slots.has('what')) || isOfWage) return asked.answerAs('thing.dearer');
  const found = entriesOf(asked);
  if (isAnswer(found)) return found;
  // "نسبت به ماه‌های دیگه" is about no month to come.
  if (against?.isUsual || +(against?.period?.from ?? 0) > now) return beyondUsual(asked, found);
  const { later, earlier, whole } = timesOf(asked);
  const [entries, old] = [found.within({ ...later, to: endOf(later, now) }), found.within(earlier)];
  const [rials, then] = [sumOf(entries), sumOf(old)];
  if (rials + then === 0) return noneThen(basis, found);
  const isSpent = flowOf(form) === 'hazine';
  const { came } = booksFor(basis, now);
  if (came !== null && +earlier.from < +startOfDay(came, -1)) {
    const [sum, day] = [money.ofRials(rials), dayOf(basis, came)];
    const only = t(
      `${later.name} ${sum}${found.name} ${isSpent ? 'خرج شد' : 'درآمد بود'}. با پیش از آن نمی‌شود مقایسه کرد: حساب و کتابت از ${day} شروع شده.`,
      `${later.name}: ${sum} ${isSpent ? 'was spent' : 'came in'}${found.name}. There is nothing before to compare it with: your records begin on ${day}.`,
      `${later.name}: ${isSpent ? 'صُرف' : 'دخل'} ${sum}${found.name}. لا يمكن مقارنته بما قبله: سجلاتك تبدأ في ${day}.`,
    );
    return { text: found.note + only, facts: { rials, count: entries.length, rows: entries.map(rowOf) } };
  }
  const [amount, sumThen, difference] = [rials, then, Math.abs(rials - then)].map((one) => money.ofRials(one));
  const isMore = rials > then;
  const percent = then > 0 ? ` (${formatPercent(Math.abs(rials / then - 1) * 100, language)})` : '';
  const text = t(
    `${later.name} ${difference}${percent} ${isMore ? 'بیشتر' : 'کمتر'}${found.name} ${isSpent ? 'خرج شد' : 'درآمد بود'}: ${amount}، در برابر ${sumThen} در ${earlier.name}.`,
    `${later.name}: ${difference}${percent} ${isMore ? 'more' : 'less'} ${isSpent ? 'was spent' : 'came in'}${found.name}: ${amount}, against ${sumThen} ${inTime(earlier.name)}.`,
    `${later.name}: ${isSpent ? 'صُرف' : 'دخل'} ${difference}${percent} ${isMore ? 'أكثر' : 'أقل'}${found.name}: ${amount} مقابل ${sumThen} في ${earlier.name}.`,
  );
  const same = t(
    `${later.name} همان‌قدر${found.name} ${isSpent ? 'خرج شد' : 'درآمد بود'} که در ${earlier.name}: ${amount}.`,
    `${later.name}: as much ${isSpent ? 'was spent' : 'came in'}${found.name} as ${inTime(earlier.name)}: ${amount}.`,
    `${later.name}: ${isSpent ? 'صُرف' : 'دخل'}${found.name} بقدر ما كان في ${earlier.name}: ${amount}.`,
  );
  const all = whole && money.ofRials(sumOf(found.within(whole)));
  const ofWhole = all
    ? t(` کل ${whole.name} ${all} بود.`, ` All of ${midway(whole.name)} was ${all}.`, ` كل ${whole.name} كان ${all}.`)
    : '';
  return {
    text: found.note + (rials === then ? same : text) + ofWhole,
    facts: { rials, yes: isMore, count: entries.length, rows: entries.map(rowOf) },
  };
};

/** Two things, persons or accounts beside each other; without a name all accounts. */
const versus: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, recordsOf, now, language } = basis;
  const flow = flowOf(form);
  if (slots.has('when2')) return compare(asked);
  // "Who makes more, me or Narges?" is heard like who spends more.
  if (slots.has('who2') && !slots.has('what', 'account') && speaksOfEarning(asked.text))
    return asked.answerAs('earned.wage');
  const names = slots.marks.filter(({ slot }) => ['what', 'what2', 'who', 'who2', 'account', 'to'].includes(slot));
  if (names.length === 0 && speaksOfBoth(asked.text))
    return asked.answerAs(slots.has('when') ? 'saved.sum' : 'plan.health');
  const each: Picked[] = [];
  for (const mark of names) {
    const found = picksOf({ ...asked, slots: slots.with([mark]) }, flow);
    if (isAnswer(found)) return found;
    each.push(...found);
  }
  // "من بیشتر قهوه خریدم یا همسرم" is about two people and one thing.
  const things = each.filter(({ kind }) => kind !== 'account');
  const isOfWhom = things.length === 1 && each.length > 1;
  const picks = isOfWhom ? each.filter(({ kind }) => kind === 'account') : each;
  const [one, other] = things;
  // Of two that lie in one category nobody knows which was more.
  if (one?.unsaid && other?.unsaid && equal(one.ids, other.ids)) return unknown(basis, one.unsaid);
  // "خرج نرگس بیشتره یا امیر", "کدوممون بیشتر خرج می‌کنیم"
  const isOfPeople = picks.length === 0 || (picks.length === 1 && picks[0]!.kind === 'account');
  const accounts = recordsOf('hesab-banki', HesabBanki).map(ofAccount);
  // Which of them, and not which account: what all pay from belongs to nobody.
  const own = slots.has('account')
    ? []
    : accounts.filter(({ name }) => wordsOf(name).some(({ word }) => isGivenName(word)));
  const all = isOfPeople ? (own.length > 1 ? own : accounts) : picks;
  if (all.length === 1) return compare(asked);
  const span = slots.period() ?? wholeMonths(basis);
  const sums = all
    .map((pick) => {
      const found = entriesWith(asked, flow, isOfWhom ? [...things, pick] : [pick]);
      return { pick, entries: pick.isJourney && found.isOpen ? found.entries : found.within(span) };
    })
    .map(({ pick, entries }) => ({ name: pick.name, rials: sumOf(entries), count: entries.length }))
    .filter(({ rials }) => !isOfPeople || rials > 0)
    .sort((a, b) => b.rials - a.rials);
  const [most] = sums;
  const time = slots.period()?.name ?? periodFrom(span.from, span.to, now, language).name;
  if (!most || most.rials === 0) return noneThen(basis, entriesWith(asked, flow, all));
  const head = t(
    `${time} «${most.name}» بیشتر بود:`,
    `${time}: “${most.name}” was more:`,
    `${time}: «${most.name}» أكثر:`,
  );
  return {
    text: `${head}\n\n${listed(sums.map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`))}`,
    facts: { rials: most.rials, count: most.count, rows: sums.map(({ name, rials }) => namedRow(name, rials)) },
  };
};

/** Of all installments: what each month brings, whether or not it was paid by a transaction. */
function shareOfLoans({ basis, slots }: Asked): Answer | undefined {
  const { t, money, language, advice } = basis;
  const [thing, ...others] = slots.marks.filter(({ slot }) => slot !== 'per' && slot !== 'account');
  const { installments } = advice.regularDues;
  const income = advice.plan.monthlyIncome;
  if (others.length > 0 || !thing || !isOfLoan(spelled(thing.said)) || installments <= 0 || income <= 0) return;
  slots.in('what');
  const percent = formatPercent((installments / income) * 100, language);
  const [sum, whole] = [installments, income].map((rials) => money.ofRials(rials));
  return {
    text: t(
      `${percent} درآمد ماهانه برای قسط می‌رود: ${sum} از ${whole}.`,
      `${percent} of a month’s income goes on installments: ${sum} of ${whole}.`,
      `${percent} من الدخل الشهري يذهب للأقساط: ${sum} من ${whole}.`,
    ),
    facts: { rials: installments },
  };
}

/** Which part of what came in, and of what was spent. */
const share: Tell = (asked) => {
  const ofLoans = shareOfLoans(asked);
  if (ofLoans) return ofLoans;
  const { basis, slots } = asked;
  const { t, money, language } = basis;
  // "از حقوق امیر چند درصدش میره برای خوراک" is a share of his alone.
  const wageIds = new Set(rulesOfFlow(basis, 'daramad').map(({ id }) => id));
  const isWage = ({ slot, said }: Mark) =>
    (slot === 'who' && accountsNamed({ basis, slots }, said).length > 0) ||
    (slot === 'what' && slots.named(said, 'rule').some(({ id }) => wageIds.has(id)));
  const found = entriesOf({ ...asked, slots: slots.with(slots.marks.filter((mark) => !isWage(mark))) }, 'hazine');
  if (isAnswer(found)) return found;
  // "حقوقم" is that of who asks.
  const ownOf = ({ slot, said }: Mark): Mark => {
    const [rule, ...others] = slot === 'what' ? slots.named(said, 'rule') : [];
    return { slot, said: rule && others.length === 0 ? rule.name : said };
  };
  const whose = picksOf({ ...asked, slots: slots.with(slots.marks.filter(isWage).map(ownOf)) }, 'daramad');
  const wages = isAnswer(whose) ? [] : whose;
  const [wage] = wages.map(({ name }) => t(` «${name}»`, ` of “${name}”`, ` «${name}»`));
  const span = found.isOpen ? wholeMonths(basis) : found.period;
  const months = wholeMonths(basis).months.length;
  const time = found.isOpen
    ? t(`در ${months} ماه گذشته`, `In the last ${months} months`, `في آخر ${months} أشهر`)
    : found.period.name;
  const [own, spent, earned] = [
    sumOf(found.within(span)),
    sumOf(entriesWith(asked, 'hazine', []).within(span)),
    sumOf(entriesWith(asked, 'daramad', wages).within(span)),
  ];
  if (own === 0) return noneThen(basis, found);
  // His wage has not come yet: what he spent is no share of it.
  if (!found.name && earned === 0) return asked.answerAs('spent.sum');
  const percent = (of: number) => formatPercent((own / of) * 100, language);
  const amount = money.ofRials(own);
  const ofEarned =
    earned > 0
      ? t(
          `${percent(earned)} درآمد${wage ?? ''}`,
          `${percent(earned)} of the income${wage ?? ''}`,
          `${percent(earned)} من الدخل${wage ?? ''}`,
        )
      : '';
  const ofSpent = found.name
    ? t(`${percent(spent)} خرج‌ها`, `${percent(spent)} of all spending`, `${percent(spent)} من المصاريف`)
    : '';
  const both = [ofEarned, ofSpent].filter(Boolean).join(t(' و ', ' and ', ' و'));
  const text = t(
    `${time} ${both}${found.name} ${found.name ? 'رفت' : 'خرج شد'}: ${amount}.`,
    `${time} ${both} went${found.name}: ${amount}.`,
    `${time} ذهب ${both}${found.name}: ${amount}.`,
  );
  return { text: found.note + text, facts: { rials: own } };
};

const uses: readonly SlotName[] = ['what', 'what2', 'who', 'account', 'when'];
const source = 'find_transactions';

export const comparedForms = {
  ...formRows('spent.compare', {
    ...{ tell: compare, key: 'compare', uses, source: 'compare_months' },
    label: ['بیشتر شده یا کمتر', 'More or less than before', 'أكثر أم أقل من قبل'],
  }),
  ...formRows('earned.compare', {
    ...{ tell: compare, key: 'compare', uses, source: 'compare_months' },
    label: ['درآمد بیشتر شده یا کمتر', 'More or less income than before', 'الدخل أكثر أم أقل من قبل'],
  }),
  ...formRows('spent.versus', {
    ...{ tell: versus, key: 'compare', uses: [...uses, 'what2', 'who2'], source },
    label: ['کدام بیشتر بوده', 'Which one was more', 'أيّهما أكثر'],
  }),
  ...formRows('spent.share', {
    ...{ tell: share, key: 'dues_share', uses, source },
    label: ['چه سهمی از درآمد و خرج', 'Which share of it', 'ما حصته'],
  }),
};
