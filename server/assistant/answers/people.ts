// Who owes whom: how much, what for, until when, and what was paid back.
import { wealthOf } from '#core/model/advice/figures.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { isReceivable, isSettled, planRemaining } from '#core/model/installments/plan.ts';
import type { When } from '#core/model/jalali.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { dayOfDue, daysAhead, saysLate } from '../books/dues.ts';
import { kindsSaid } from '../books/held.ts';
import { type Open, openWith, openWithPeople } from '../books/people.ts';
import { usualOf } from '../books/usual.ts';
import { type Answer, type Asked, type FormRow, formRows, type Mark, markOf, type Tell, unmarked } from '../form.ts';
import { focusOf } from '../just-told.ts';
import { linksTo } from '../pages.ts';
import { isOfQuestion, read, refersBack } from '../referring-words.ts';
import { dayOf, inTime, joined, listed, missing, nothing, sentenceOf, unknown, yesOrNo } from '../say.ts';
import { isIn } from '../slots/calendar.ts';
import { nearestSum } from '../slots/money.ts';
import { isBank, namesNothing } from '../slots/slots.ts';
import { denied, tellingWords } from '../telling.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName, isRelative, isSelf, isTitle } from '../words/people.ts';
import { movedThere } from './accounts.ts';
import { chequesBeside } from './cheques.ts';
import { amountIn, leftAfter, leftThere, monthlySaid, saysIf, saysMore } from './supposed.ts';
import { asksWhom } from './which.ts';

const sumOf = (all: readonly Open[]): number => all.reduce((sum, { rials }) => sum + rials, 0);

function lineOf(basis: Basis, { name, rials, why, due, part, payments }: Open): string {
  const { t, money } = basis;
  const left = money.ofRials(Math.abs(rials));
  const whole = money.ofRials(payments.reduce((all, one) => all + one.rials, Math.abs(rials)));
  const sum = payments.length > 0 ? t(`${left} از ${whole}`, `${left} of ${whole}`, `${left} من ${whole}`) : left;
  const day = due && dayOfDue(basis, due);
  const next = day && part && money.ofRials(part);
  const until = next
    ? t(`، قسط بعدی ${next}، ${day}`, `, the next ${next} on ${day}`, `، القسط القادم ${next} في ${day}`)
    : day && t(`، موعد ${day}`, `, due ${day}`, `، موعده ${day}`);
  const rest = `${why && ` (${why})`}${until ?? ''}`;
  return rials > 0
    ? t(`${name} ${sum} به تو بدهکار است${rest}`, `${name} owes you ${sum}${rest}`, `لك على ${name} ${sum}${rest}`)
    : t(`به ${name} ${sum} بدهکاری${rest}`, `You owe ${name} ${sum}${rest}`, `عليك لـ${name} ${sum}${rest}`);
}

const rowOf = ({ id, name, rials, due, part }: Open) => ({
  ...{ kind: 'person' as const, id, name, rials, ...(due && { day: due }), ...(part && { part }) },
});

const linksOf = (basis: Basis, [one, ...others]: readonly Open[]) =>
  one && others.length === 0 ? [{ title: one.name, route: one.route }] : linksTo(basis, 'debt');

const settled = ({ t }: Basis, { id, name }: Pick<Open, 'id' | 'name'>): Answer => ({
  text: t(`با ${name} حسابی باز نیست.`, `Nothing is open with ${name}.`, `لا حساب مفتوحًا مع ${name}.`),
  facts: { rials: 0, yes: true, rows: [{ kind: 'person', id, name, rials: 0 }] },
});

/** Those who were named; what they are called in a shared bill or a note counts, too. */
function meantIn(asked: Asked, open: readonly Open[]): readonly Open[] | Answer {
  const { basis, form, slots, text } = asked;
  // «قرض برای پیش‌پرداخت ماشین» is not left out with the car's loan.
  const without = slots.leftOut((said) => (slots.named(said, 'plan').length > 0 ? [] : openWith(slots, open, said)));
  const all = open.filter((one) => !without.includes(one));
  const bearing = (some: readonly Mark[]) => some.flatMap((one) => openWith(slots, all, one.said));
  const said = slots.naming('who', 'who2', 'what');
  // "بدهی ۳ میلیونی به کیه"
  const sum = said.length === 0 ? slots.money() : undefined;
  const ofSum = all.filter(({ rials }) => sum && [sum.rials, ...sum.perhaps].includes(Math.abs(rials)));
  if (said.length === 0) return ofSum.length > 0 ? ofSum : all;
  // "If Reza and Mina pay it all back", where only one was heard
  const heard = bearing(said.filter(({ slot }) => slot.startsWith('who')));
  const isList = said.some((one) => /\s(?:و|and)\s?\||\|\s(?:و|and)\s/iu.test(text.replace(one.said, '|')));
  const isNew = ({ id, name }: Open) =>
    (isList || isGivenName(name.split(' ')[0]!)) && !heard.some((one) => one.id === id);
  const withThem = [...heard, ...(heard.length > 0 ? spokenOf(asked).filter(isNew) : [])];
  const forThat = bearing(said.filter(({ slot }) => !slot.startsWith('who')));
  // "سهم مینا از سفر" is neither all of hers nor that of others.
  const both = withThem.filter((one) => forThat.includes(one));
  const meant = both.length > 0 ? both : [...withThem, ...forThat];
  // "And what is left of her loan?", "who owes whom in the end?", after the share of a present: that was spoken of, and is not meant.
  const isOther = meant.every(({ rials }) => rials < 0 === form.startsWith('owed')) || form === 'person.account';
  const isBefore = isOther && said.every((one) => !text.includes(one.said));
  const isTheirs = ({ id, rials }: Open) =>
    meant.some((one) => one.id === id) && (form === 'person.account' || rials > 0 === form.startsWith('owed'));
  const theirs = isBefore ? all.filter(isTheirs) : [];
  const spoken = theirs.length > 0 ? theirs : meant;
  // "داره قسطی پس میده": no share of a journey
  const isLent = tellingWords(text).some((word) => kindsSaid(word).join() === 'plan');
  const lent = isLent ? spoken.filter(({ kind }) => kind === 'plan') : [];
  const found = lent.length > 0 ? lent : spoken;
  // What others owe of the journey is not what Shiva gets.
  const stranger = withThem.length === 0 ? said.find(({ slot }) => slot.startsWith('who')) : undefined;
  if (found.length > 0 && !stranger) return [...new Set(found)];
  const name = (stranger ?? said[0]!).said;
  const [who] = slots.named(name, 'person');
  if (who) return settled(basis, who);
  // "غلام" for «غلامرضا»
  const near = all.filter((one) => one.name.startsWith(name));
  if (near.length > 0 && near.every(({ id }) => id === near[0]!.id)) return near;
  const names = [...new Set(all.map((one) => one.name))];
  // "داداشم" is written down by his name.
  return slots.isRelative(name) && names.length > 0
    ? {
        text: basis.t(
          `«${name}» به این نام ثبت نشده. کدام‌یک است؟`,
          `“${name}” is not recorded by that name. Who is it?`,
          `«${name}» غير مسجل بهذا الاسم. من صاحبه؟`,
        ),
        ask: { slot: 'who', options: names.map((one) => ({ said: one, label: one })) },
      }
    : unknown(basis, name, names);
}

/** What was paid back: in all, in the time that was named, or just the sum that was. */
function paidBack({ basis, form, slots, text }: Asked, found: readonly Open[]): Answer {
  const { t, money } = basis;
  // "آذر مینا پول ما را داد؟"
  const then = slots.timesIn(text).find((one) => one.period.kind === 'month' && +one.period.from <= basis.now);
  const period = slots.period() ?? then?.period;
  // Of "that 18 million" it is asked how much came back.
  const claimed = form.endsWith('.back') ? undefined : slots.money();
  const payments = found.flatMap((one) => one.payments).toSorted((a, b) => +new Date(b.day) - +new Date(a.day));
  const isOfLast = read(text).has('newest');
  const isClaimed = (rials: number) => !claimed || [claimed.rials, ...claimed.perhaps].includes(rials);
  const meant = payments.filter(({ rials, day }) => (!period || isIn(period, day)) && isClaimed(rials));
  const paid = meant.reduce((sum, { rials }) => sum + rials, 0);
  const left = sumOf(found);
  const [last] = meant.length > 0 ? meant : payments;
  const [sum, lastSum] = [paid, last?.rials ?? 0].map((rials) => money.ofRials(rials));
  const day = last && dayOf(basis, last.day);
  const isNarrowed = period !== undefined || claimed !== undefined;
  const isAll = left === 0 && !isNarrowed;
  const isSome = meant.length > 0;
  // Whether it was paid is asked of all of it, unless a time or a sum was named.
  const isYes = isAll || (isNarrowed && isSome);
  const whether =
    isSome && !isYes
      ? t('نه همه‌اش را؛ ', 'Not all of it: ', 'ليس كله؛ ')
      : `${yesOrNo(basis, isYes)}${t('، ', ', ', '، ')}`;
  const verdict = form.endsWith('.paid') || (isNarrowed && !isSome) ? whether : '';
  const many =
    meant.length > 1 ? t(` در ${meant.length} بار`, ` in ${meant.length} payments`, ` في ${meant.length} دفعات`) : '';
  const head = isAll
    ? t('همه‌اش تسویه شده.', 'all of it is settled.', 'سُوّي كله.')
    : isSome
      ? t(`${sum}${many} پس داده شده.`, `${sum} was paid back${many}.`, `سُدّد ${sum}${many}.`)
      : t(
          `${period ? `${period.name} ` : 'هنوز '}چیزی پس داده نشده.`,
          `nothing was paid back ${period ? inTime(period.name) : 'yet'}.`,
          `لم يُسدَّد شيء ${period?.name ?? 'بعد'}.`,
        );
  const latest = last
    ? t(`آخرین بار ${day} بود: ${lastSum}.`, `the last time was ${day}: ${lastSum}.`, `آخر مرة ${day}: ${lastSum}.`)
    : '';
  const [first, second] = isOfLast && latest ? [latest, meant.length > 1 ? head : ''] : [head, latest];
  const lines = found.filter(({ rials }) => rials !== 0).map((one) => lineOf(basis, one));
  const rest = lines.length > 1 ? `\n\n${listed(lines)}` : lines.map((line) => ` ${line}.`).join('');
  return {
    text: `${sentenceOf(verdict + first)} ${sentenceOf(second)}`.trim() + rest,
    facts: {
      rials: isOfLast && last ? last.rials : form === 'owed.back' || isNarrowed ? paid : left,
      yes: isNarrowed ? meant.length > 0 : left === 0,
      ...(last && { day: last.day }),
      rows: found.map(rowOf),
    },
    links: linksOf(basis, found),
  };
}

/** What was asked for first, then the other side, and what remains of both. */
function onBalance(basis: Basis, all: readonly Open[], isOwed: boolean): string {
  const { t, money } = basis;
  const side = (rials: number) => {
    const sum = money.ofRials(Math.abs(rials));
    return rials < 0
      ? t(`${sum} بدهکاری`, `you owe ${sum}`, `عليك ${sum}`)
      : t(`${sum} طلب داری`, `you get ${sum}`, `لك ${sum}`);
  };
  const both = [isOwed, !isOwed].map((isTheirs) => side(sumOf(all.filter(({ rials }) => rials > 0 === isTheirs))));
  const end = t('روی هم ', 'on balance ', 'والمحصلة ') + side(sumOf(all));
  return `${sentenceOf(joined(basis, both))}${t('؛ ', '; ', '؛ ')}${end}:`;
}

function whenOf(basis: Basis, day: When | null | undefined): string {
  const { t, now } = basis;
  if (!day) return t('روزی برایش ثبت نشده است.', 'No day is recorded for it.', 'لا يوم مسجل له.');
  const on = dayOf(basis, day) + daysAhead(basis, day);
  return dayNumber(day) < dayNumber(now)
    ? t(`موعدش ${on} بود.`, `It was due on ${on}.`, `كان موعده ${on}.`)
    : t(`موعدش ${on} است.`, `It is due on ${on}.`, `موعده ${on}.`);
}

/** What was told, the loans, and the shares of bills that are set off against what the same people owe. */
function debtsWithLoans({ basis, slots }: Asked, told: readonly Open[], known: readonly Open[]) {
  const { t, money, rates } = basis;
  const plans = basis.recordsOf('aghsat', Aghsat);
  const isOfBanks = slots.marks.some(({ slot, said }) => slot === 'without' && isBank(said));
  if (isOfBanks) slots.in('without');
  const without = isOfBanks
    ? plans.filter(({ aghsatType }) => aghsatType === 'banki').map(({ id }) => id)
    : slots.leftOut((said) => slots.named(said, 'plan')).map(({ id }) => id);
  const sumOfLoans = (isLeftOut: boolean) =>
    plans
      .filter((plan) => !isReceivable(plan) && !isSettled(plan) && without.includes(plan.id) === isLeftOut)
      .reduce((sum, plan) => sum + (rates.inRials(planRemaining(plan), plan.currencyId ?? '') ?? 0), 0);
  const loans = sumOfLoans(false);
  if (loans === 0) return { rials: 0, text: '' };
  // "جز حاجی"
  const others = known.filter((one) => one.rials < 0 && one.kind !== 'group' && !told.includes(one));
  const debts = wealthOf(booksFor(basis, basis.now)).debts - sumOfLoans(true) + sumOf(others);
  const shares = debts - loans + sumOf(told);
  const [ofLoans, ofBills, ofPeople, all] = [loans, shares, -sumOf(told), debts].map((rials) => money.ofRials(rials));
  const parts = [
    told.length > 0 && t(`${ofPeople} به آدم‌ها`, `${ofPeople} to people`, `${ofPeople} لأشخاص`),
    t(`${ofLoans} وام و قسط`, `${ofLoans} of loans and installments`, `${ofLoans} قروض وأقساط`),
    shares >= leastShare &&
      t(`${ofBills} سهم خرج‌های مشترک`, `${ofBills} of shared bills`, `${ofBills} من الفواتير المشتركة`),
  ].filter((part) => part !== false);
  const named = joined(basis, parts);
  return {
    rials: -debts,
    isOfAll: !slots.has('without') || without.length > 0,
    text: t(`همه‌ی بدهی‌ات ${all} است: ${named}.`, `You owe ${all} in all: ${named}.`, `ديونك كلها ${all}: ${named}.`),
  };
}
/** In rials. */
const leastShare = 10_000;

/** What a debtor gave was paid back, and what the other one gave was lent. */
const weGave =
  /(?<![\p{L}\u200c])(?:(?:داد|ریخت|برگردوند|برگرداند)(?:ه‌ا)?ی?م(?:ش|شون)?|گرفت(?:ه|ن|ند)?(?! بودی?م)|(?:did|have) (?:i|we) (?!have to)(?:\S+ ){0,2}(?:pay|paid|give|given|sen[dt])|(?:i|we) (?:paid|gave|sent)|(?:دفع|[أا]?[عن]طي|رج+ّ?ع)(?:ت|نا)\p{L}*)(?!\p{L})/iu;
const theyGave =
  /(?<![\p{L}\u200c])(?:(?:داد|ریخت|آورد|برگردوند|برگرداند)(?:ه|ن|ند)?|گرفت(?:ه‌ا)?ی?م|رسیده?|(?:did|has|have) (?!i |we |to )(?:\S+ ){1,3}(?:pay|paid|give|given|sen[dt])|paid|gave|دفعت?|[أا]?[عن]ط[اوت]*(?:ني|نا)|رج+ّ?عت?)(?!\p{L})/iu;
const saysMe = /(?<!\p{L})(?:owes? me|i owe|بهم|به من|بدهکارم|طلبکارم|من چقدر?)(?!\p{L})/iu;
const ofPeople = /(?<!\p{L})(?:آدم\p{L}*|اشخاص|people|persons|(?:لل|[لب]?(?:ال)?)(?:ناس|أشخاص|اشخاص))(?!\p{L})/iu;
const isOfLoans = ({ said }: Mark) => !isBank(said) && kindsSaid(said).includes('plan') && namesNothing(said);

const isLate = ({ now }: Basis, { due }: Open) => Boolean(due && dayNumber(due) < dayNumber(now));

/** "Did Daniel send his mum her money?": who gets some again and again owes none, unless it is given back. */
export const paidRelative = (asked: Asked): readonly Mark[] =>
  tellingWords([asked.text, ...asked.slots.marks.map(({ said }) => said)].join(' '))
    .flatMap((word) => formsOf(word).find(isRelative) ?? [])
    .filter((one) => !givesBack.test(asked.text) && usualOf(asked, 'hazine', one).before.length > 2)
    .map((said) => ({ slot: 'what', said }));
const givesBack = /(?<!\p{L})(?:پس|قرض\p{L}*|back|borrowed|رج+ّ?ع\p{L}*)(?!\p{L})/iu;

/** "مين عليي إله مصاري", "کل بدهی ما", "بدهیمون" */
const byUs =
  /(?<!\p{L})(?:علي+ّ? (?:[إا]?له[ام]?|لـ)|(?:بدهی[\p{L}\u200c]*(?: ما| من|مون|مان)|my debts?|ديون[يا]\p{L}*)(?!\p{L}))/iu;

/** "شگد علينا للناس؟" is no Ali, and "بهم بدهکارن" no Bahman. */
const onUs = /^(?:[وف]?عل[يی](?:ّ|[يی]|نا|ها?|هم|[كک]م?)|(?:به|از)[مشت](?:ون|ان)?)$/u;

/** All that is open with those whom the sentence names, whether they are marked or not. */
export function spokenOf({ basis, slots, text }: Asked): readonly Open[] {
  const isNobody = (word: string) => onUs.test(word) || [isTitle, isSelf, namesNothing].some((is) => is(word));
  const named = tellingWords([text, ...slots.all('who', 'what')].join(' ')).map((word) =>
    isNobody(word) ? [] : slots.named(word, 'person'),
  );
  const ids = new Set(named.flatMap((some) => (some.length === 1 ? some[0]!.id : [])));
  return openWithPeople(basis).filter(({ id, rials }) => ids.has(id) && rials !== 0);
}

/** "Mrs Mousavi, did she pay for the swimming?": who owed it, or was owed, and got or gave some of it. */
export const settledBy = (asked: Asked): readonly Open[] =>
  spokenOf(asked).filter(({ rials }) => (rials < 0 ? weGave : theyGave).test(asked.text));

const everybody = /(?<!\p{L})(?:every(?:body|one)|همه (?:\S+ )?(?:طلب|پول)\p{L}*|الكل)(?!\p{L})/iu;
/** "If all paid me back and I paid what I owe" */
const ofBothSides =
  /(?<!\p{L})(?:طلب.* بدهی|بدهی.* طلب|(?:pa(?:y|id)|owes?) (?:me|us).* (?:i|we) owe|(?:i|we) owe.* owed?s? (?:to )?(?:me|us))/iu;

const pays =
  /(?<!\p{L})(?:تسویه|صاف|پس|ب(?:ده|دن|گیر|یار)\p{L}*|pa(?:y|id)\p{L}*|settles?d?|gives?|gave|[يت]?دفع\p{L}*|[يت]?رج+ّ?ع\p{L}*|[أا]خد\p{L}*|[أا]?[عن]ط[اوت]\p{L}*)(?!\p{L})/iu;

/** "If Bijan paid me everything, would that cover Dr Azadi?", "what would I have then?": whatever else it sounds like. */
export const settling = (row: FormRow): FormRow => ({
  ...row,
  tell: (asked) => {
    const { basis, form, slots, text } = asked;
    const isIf = saysIf(text) && !/^[td]\./.test(form) && !denied.test(text);
    const part = (isIf || form === 'it.after') && !slots.has('account') ? partPaid(asked) : undefined;
    if (part) return part;
    const isSupposed = isIf && pays.test(text);
    const named = isSupposed ? spokenOf(asked) : [];
    const isOfEach = ofBothSides.test(text);
    const open =
      isSupposed && named.length === 0 && (isOfEach || everybody.test(text))
        ? openWithPeople(basis).filter(({ rials }) => isOfEach || rials > 0)
        : named;
    const isBoth = open.some(({ rials }) => rials < 0);
    const isOfAll = read(text).has('amount') && kindsSaid(text).every((kind) => kind === 'debt');
    if (!open.some(({ rials }) => rials > 0) || !(isBoth || isOfAll)) return row.tell(asked);
    slots.in('who', 'who2', 'what', 'what2', 'account');
    const whom = [...new Set(open.map(({ name }) => name))].map((said): Mark => ({ slot: 'who', said }));
    const told = person({ ...asked, form: 'person.account', text: '', slots: slots.with(whom) });
    const rials = sumOf(open);
    const then = leftAfter({ ...asked, told: [] }, undefined, -rials).text;
    const alone = basis.t('فقط با آن نه. ', 'Not with that alone. ', 'ليس به وحده. ');
    const yes = rials < 0 ? alone : `${yesOrNo(basis, true)}. `;
    const head = isBoth && !read(text).has('amount') ? yes : '';
    return { ...told, text: `${head}${told.text}\n\n${then}`, facts: { ...told.facts, yes: rials >= 0 } };
  },
});

const weGive = /(?<!\p{L})(?:بده?ی?م|if (?:i|we))(?!\p{L})/iu;
/** "If Sepideh pays back 2 million, how much does she still owe me?" */
function partPaid(asked: Asked): Answer | undefined {
  const { basis, slots, text } = asked;
  const isOurs = weGive.test(text) || weGave.test(text);
  // Two million more is a wage that rises, and so much a month is asked until when.
  const isOther = saysMore(text) || monthlySaid.test(text) || !(isOurs || pays.test(text));
  const sum = isOther ? undefined : slots.with(amountIn(text)).money();
  if (!sum) return;
  const [named, last] = [spokenOf(asked), focusOf(asked.told)];
  const [open, ...others] = named.length > 0 ? named : openWithPeople(basis).filter(({ id }) => id === last?.id);
  const paid = open && others.length === 0 ? nearestSum(sum, Math.abs(open.rials)) : 0;
  if (!open || open.rials < 0 !== isOurs || !paid || paid >= Math.abs(open.rials)) return;
  slots.in('who', 'what', 'amount');
  const left = open.rials - Math.sign(open.rials) * paid;
  const after = basis.money.ofRials(paid);
  const then = lineOf(basis, { ...open, rials: left, payments: [...open.payments, { rials: paid, day: basis.now }] });
  return {
    text: basis.t(`بعد از ${after}، ${then}.`, `After ${after}: ${then}.`, `بعد ${after}: ${then}.`),
    facts: { rials: left, rows: [rowOf({ ...open, rials: left })] },
  };
}

const person: Tell = (asked) => {
  const { basis, slots } = asked;
  const isByUs = byUs.test(asked.text) && /^owed\.(?:one|all)$/.test(asked.form);
  const isNamed = slots.in('who', 'what').some(({ said }) => asked.text.includes(said));
  if (isByUs && !isNamed) return asked.answerAs('owing.all', []);
  const form = isByUs ? 'owing.one' : asked.form;
  const { t, money } = basis;
  // What is owed to a bank are its loans.
  const without = slots.marks.filter(({ slot }) => slot === 'without');
  const said = unmarked(asked.text, without).split(/[\s؟?]+/);
  if (/^ow/.test(form) && said.some(isBank)) return asked.answerAs('loan.left', [{ slot: 'account', said: 'بانک' }]);
  // "If I pay Mr Fathi from my card, what is left there?"
  const there = !form.startsWith('owed') && slots.marks.length > 0 ? leftThere(asked) : undefined;
  if (there) return there;
  // "My sister Simin needs money: how much do I owe her?", "when is she supposed to pay?", of the one who was just told
  const isOpen = !slots.has('who', 'what', 'without') && !read(asked.text).has('more', 'most');
  const last = isOpen && (form.endsWith('.when') || refersBack(asked.text)) ? focusOf(asked.told) : undefined;
  const named = isOpen ? spokenOf(asked) : [];
  const spoken = named.length > 0 ? named : last?.kind === 'person' ? [last] : [];
  const [who, who2] = new Set(spoken.map(({ name }) => name));
  if (who) return asked.answerAs(form, [...slots.marks, ...markOf('who', who), ...markOf('who2', who2)]);
  // "To whom does Amir owe money?" is asked of our own.
  const known = openWithPeople(basis);
  const isOurs = ({ slot, said }: Mark) =>
    slot === 'who' &&
    [...slots.named(said, 'person'), ...openWith(slots, known, said)].length === 0 &&
    slots.isMember(said);
  const ours = slots.marks.find(isOurs);
  if (ours) {
    // "امیر چقدر از رضا طلب داره؟"
    const isOther = (word: string) => isGivenName(word) && slots.named(word, 'person').length > 0;
    const other = markOf('who', tellingWords(asked.text).find(isOther));
    if (other.length > 0) return person({ ...asked, slots: slots.with(other) });
    // Nobody writes down what man and wife owe each other.
    const isOfUs = saysMe.test(asked.text) && !isSelf(ours.said) && slots.in('who').length > 0;
    const moved = movedThere(asked) ?? (isOfUs ? settled(basis, { id: ours.said, name: ours.said }) : undefined);
    if (moved) return moved;
    // "امیر چقدر بدهی داره" is owed by us, and "به امیر کسی بدهکاره؟" to us.
    const isTo = new RegExp(String.raw`(?<!\p{L})(?:(?:به|to|owes?|لـ?)\s*${ours.said}|طلب)`, 'iu').test(asked.text);
    const own = isTo ? form : form.replace(/^owed\.(?:one|all)$/, 'owing.all');
    return person({ ...asked, form: own, slots: slots.with(slots.marks.filter((mark) => !isOurs(mark))) });
  }
  // "Who owes us more, Reza or Mina?"
  if (slots.has('who2') && !form.startsWith('owing') && read(asked.text).has('more', 'most'))
    return asked.answerAs('which.most', [...slots.marks, { slot: 'what', said: 'بدهی' }]);
  // "پول آسانسور رو به کی بدهکارم"
  const isFor = (word: string) => {
    const isNone =
      onUs.test(word) || isOfQuestion(word) || kindsSaid(word).length > 0 || slots.named(word, 'person').length > 0;
    const { length } = isNone ? [] : openWith(slots, known, word);
    return length > 0 && length < known.length / 2;
  };
  const thing = form.endsWith('.all') && !slots.has('what', 'who', 'without') && tellingWords(asked.text).find(isFor);
  if (thing)
    return person({ ...asked, form: form.replace('all', 'one'), slots: slots.with([{ slot: 'what', said: thing }]) });
  const all = meantIn(asked, known);
  if ('text' in all) return all;
  const found = all.filter(({ rials }) => slots.isWithin(rials));
  // "بدهی ۳ میلیونی به کیه"
  const isOne = slots.naming('who', 'what').length > 0 || slots.has('amount');
  const isOwed = form.startsWith('owed');
  // "When did Mina pay her last installment?", "how much did we give him so far?"
  const given = found.filter(({ rials }) => isOne && (rials < 0 ? weGave : theyGave).test(asked.text));
  // "Did anyone pay me back this month?"
  const isOfPaid = (/\.(?:paid|back)$/.test(form) || given.length > 0) && !saysLate.test(asked.text);
  if (isOfPaid && (isOne || slots.period() || form.endsWith('.back'))) {
    const own = given.length > 0 ? given : found.filter(({ rials }) => rials >= 0 === isOwed);
    return paidBack(asked, own.length > 0 ? own : found);
  }
  const open = found.filter(({ rials }) => rials !== 0);
  const isBoth = isOne || form === 'person.account';
  // With one person both sides count, whichever was asked for.
  const side = isBoth ? open : open.filter(({ rials }) => rials > 0 === isOwed);
  const late = saysLate.test(asked.text) ? side.filter((one) => isLate(basis, one)) : [];
  const own = late.length > 0 ? late : side;
  const others = isBoth ? [] : open.filter((one) => !side.includes(one));
  const otherSum = money.ofRials(Math.abs(sumOf(others)));
  const beside =
    others.length === 0
      ? ''
      : isOwed
        ? t(`خودت هم ${otherSum} بدهکاری.`, `You owe ${otherSum} yourself.`, `وعليك ${otherSum}.`)
        : t(`${otherSum} هم طلب داری.`, `You are owed ${otherSum}, too.`, `ولك ${otherSum}.`);
  // "Only to people", "غير القروض"
  const isOfDebts = ofPeople.test(asked.text) && kindsSaid(asked.text).every((kind) => kind === 'debt');
  const isOfPeople = slots.in('without').some(isOfLoans) || isOfDebts;
  const isOfMore = form === 'owing.all' && !isOne && !isOfPeople && !slots.has('least', 'most');
  const withLoans = isOfMore ? debtsWithLoans(asked, own, known) : { rials: 0, text: '' };
  // Who asks whom wants to hear of people first.
  const isOfAll = 'isOfAll' in withLoans && withLoans.isOfAll && !isOne && !asksWhom(asked.text);
  const names = isOne ? own.map(({ name }) => name) : undefined;
  const rials = sumOf(own);
  const total = money.ofRials(Math.abs(rials));
  const isWithCheques = /^ow(?:ed|ing)\.(?:all|one)$/.test(form) || kindsSaid(asked.text).includes('cheque');
  const isGot = isOwed || (form === 'person.account' && rials > 0);
  const cheques = isWithCheques && !isOfPeople ? chequesBeside(basis, isGot, names, rials) : '';
  const links = linksOf(basis, own);
  if (own.length === 0) {
    const none = isOwed
      ? t('کسی به تو بدهکار نیست.', 'Nobody owes you anything.', 'لا دين لك على أحد.')
      : t('به کسی بدهکار نیستی.', 'You owe nobody anything.', 'لا دين عليك لأحد.');
    return nothing([none, withLoans.text, cheques, beside].filter(Boolean).join(' '), links);
  }
  const isMixed = own.some((one) => one.rials > 0) && own.some((one) => one.rials < 0);
  const head = isMixed
    ? onBalance(basis, own, isOwed)
    : rials > 0
      ? t(`روی هم ${total} طلب داری:`, `You get ${total} in all:`, `لك ${total} إجمالًا:`)
      : t(`این بدهی‌ها روی هم ${total} است:`, `These debts come to ${total}:`, `مجموع هذه الديون ${total}:`);
  const sided = isMixed && form !== 'person.account' ? own.filter((one) => one.rials > 0 === isOwed) : own;
  const [day] = sided.flatMap(({ due }) => due ?? []).toSorted((one, other) => +new Date(one) - +new Date(other));
  // "Is anyone late?" Each that is says so.
  const none = t('هیچ‌کدام عقب نیفتاده.', 'None of it is overdue.', 'لا شيء منه متأخر.');
  const lines = listed(own.map((one) => lineOf(basis, one)));
  return {
    text: [
      saysLate.test(asked.text) && late.length === 0 && none,
      form.endsWith('.when') && whenOf(basis, day),
      isOfAll && withLoans.text,
      own.length > 1 ? `${head}\n\n${lines}` : `${lines}.`,
      !isOfAll && withLoans.text,
      cheques,
      beside,
    ]
      .filter(Boolean)
      .join(own.length > 1 ? '\n\n' : ' '),
    facts: {
      ...{ rials: isOfAll ? withLoans.rials : rials, count: own.length, ...(day && { day }) },
      rows: own.map(rowOf),
    },
    links,
  };
};

/** "شام ۳٫۶ میلیون شد، چهار نفر بودیم": what each of them pays. */
const shareOf: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money } = basis;
  const bill = slots.money()?.rials;
  if (!bill || slots.has('who')) return person(asked);
  const count = slots.count();
  slots.in('what');
  if (!count) return missing(t('چند نفر بودید؟', 'How many were you?', 'كم كنتم؟'), 'count');
  const each = money.ofRials(bill / count);
  const text = t(`سهم هر نفر ${each} است.`, `That is ${each} each.`, `على كل واحد ${each}.`);
  return { text, facts: { rials: bill / count, count } };
};

const uses = ['who', 'what'] as const;
const source = 'list_dong_balances';

export const peopleForms = {
  ...formRows('person.account owed.one owed.when owed.paid owed.back owing.one owing.when owing.paid', {
    ...{ tell: person, key: 'with_person', uses, source },
    label: ['حساب با یک نفر', 'How you stand with somebody', 'حسابك مع شخص'],
  }),
  ...formRows('owed.all', {
    ...{ tell: person, key: 'who_owes', uses: [], source },
    label: ['طلب‌ها', 'What others owe you', 'ما لك على الآخرين'],
  }),
  ...formRows('owing.all', {
    ...{ tell: person, key: 'debts', uses: [], source },
    label: ['بدهی‌ها', 'What you owe', 'ما عليك'],
  }),
  ...formRows('shared.bill', {
    ...{ tell: shareOf, key: 'who_owes', uses: [...uses, 'amount', 'count'], source },
    label: ['سهم از خرج مشترک', 'Your share of a bill', 'حصتك من فاتورة مشتركة'],
  }),
};
