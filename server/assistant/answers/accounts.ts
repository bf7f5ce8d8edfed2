// What lies on the accounts, what came and went there, and what is known of them.
import { worthOf } from '#core/model/account-balance.ts';
import { type AccountType, typeOfAccount } from '#core/model/account-type.ts';
import { bankNames } from '#core/model/bank-names.ts';
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { balanceEffectOf, rialsOf } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { balanceBefore } from '#server/features/accounts/earlier-balance.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { rowOf, sumOf, titleOf } from '../books/entries.ts';
import { accountsNamed, accountsOf } from '../books/usual.ts';
import { type Answer, type Asked, formRows, inSlot, markOf, type Row, type SlotName, type Tell } from '../form.ts';
import { focusOf } from '../just-told.ts';
import { linksTo } from '../pages.ts';
import { read } from '../referring-words.ts';
import { dayOf, isAnswer, joined, listed, nothing, only, unknown } from '../say.ts';
import { periodAround } from '../slots/calendar.ts';
import { areCards, isBank, isCash, namesNothing, saysOwnAccount } from '../slots/slots.ts';
import { saysOwnWage, tellingWords } from '../telling.ts';
import { isSelf } from '../words/people.ts';
import { lasting } from './budgets.ts';
import { enoughForIt } from './covered.ts';
import { partsOf } from './dues.ts';
import { leftThere, monthlySaid, mustMove } from './supposed.ts';

/**
 * Answers questions about accounts: what they hold or held, what came and went, what was moved
 * between them, and their details. The table at the end ties the names of forms to four tellers.
 * Each works out from the words which accounts and which period are meant, gathers rows, and
 * returns a text with its facts. A teller that finds the question is really another one passes it
 * on with `answerAs`, or calls itself again with a clearer period. Nothing is kept between
 * questions here.
 */
const naming: readonly SlotName[] = ['account', 'who', 'who2', 'what'];

const noAccount = ({ t }: Basis): Answer =>
  nothing(t('هنوز حسابی ثبت نشده.', 'No account is recorded yet.', 'لا حساب مسجلًا بعد.'));

/**
 * The lookarounds on `\p{L}` stand in for `\b`, which does not know Persian or Arabic letters. The
 * other patterns in these tellers do the same.
 */
const byMyself =
  /(?<!\p{L})(?:(?:من|خودم) تنها\p{L}*|پول (?:خودم|من)|my own money|(?:just|only) me|by myself|لوحدي|لحالي|فلوسي)(?!\p{L})/iu;
/** Those that were named, and of "my card" the one that bears the name of who asks. */
function accountsIn(asked: Asked): readonly HesabBanki[] | Answer {
  const { basis, slots, text } = asked;
  // "کیف پول و کارت حقوق روی هم چنده" is asked of both, and "پول نقد توی صندوق چاپخانه" of that fund.
  const whole = accountsOf(basis).flatMap(({ name }) => (name.includes(' ') && text.includes(name) ? name : []));
  // Two sources: the parts of each account mark, and names of several words that stand in the text
  // as they are. The same account can turn up in both, which does no harm, since only its id is
  // used below.
  const said = [...slots.in('account').flatMap((mark) => partsOf(mark.said)), ...whole];
  const each = said.map((one) => accountsNamed(asked, one));
  const ids = each.flat().map(({ id }) => id);
  // Every part has to name an account, or none of them is taken here. Beside a person, one named
  // account is not enough (1 > 1 is false), because the person may narrow it down further. With
  // nothing said, 0 > 0 is false too, so `every` on an empty list does not count as clear.
  const isClear = each.length > (slots.has('who') ? 1 : 0) && each.every(({ length }) => length > 0);
  if (isClear) return accountsOf(basis).filter(({ id }) => ids.includes(id));
  // "The cash in my pocket" is that, whatever the pocket is called.
  const isStranger = (one: string) => slots.named(one, 'account').length === 0;
  // Drops account marks that name no account. If that leaves no account mark at all, the next line
  // goes back to the slots as they were.
  const known = slots.with(slots.marks.filter((mark) => mark.slot !== 'account' || !isStranger(mark.said)));
  const own = known.has('account') ? known : slots;
  const called = only({ basis, slots: own }, accountsOf(basis), ({ name }) => name, 'account', naming);
  // "من تنهایی چقد پول دارم", "كم في حساب راتبي"
  const isMine = byMyself.test(text) || (isAnswer(called) && said.some(saysOwnWage));
  // Looks for accounts under the word for oneself; if there are none, the earlier result stands,
  // be it a list or an answer.
  const mine = isMine ? accountsNamed(asked, basis.t('من', 'me', 'أنا')) : [];
  return mine.length > 0 ? mine : called;
}

/** Cash lies in no bank, and savings on no card. */
function inBank({ slots, text }: Asked, all: readonly HesabBanki[]): readonly HesabBanki[] {
  const said = slots.in(...naming).map((mark) => mark.said);
  const words = text.match(/[\p{L}\u200c]+/gu) ?? [];
  const isMeant = (type: AccountType) => {
    // "نقد و کارت‌ها با هم"
    if (words.some(isCash) && words.some(areCards)) return type === 'card' || type === 'cash';
    // Cards mean cards only, while a bank means everything but cash. If neither was said, no
    // account matches.
    return said.some(areCards) ? type === 'card' : said.some(isBank) && type !== 'cash';
  };
  const held = all.filter((account) => isMeant(typeOfAccount(account)));
  // An empty match leaves the list as it was, so this step can narrow the accounts but never lose
  // them all.
  return held.length > 0 ? held : all;
}

/**
 * Shared by three tellers: `balance` takes it as a wish to compare with the start of the period,
 * while `flow` and `moves` pass such questions on to `balance`.
 */
const grew =
  /(?<!\p{L})(?:gr[eo]w\p{L}*|more|less|رشد\p{L}*|(?:بیشتر|کمتر|زیاد|کم) ش\p{L}*|[يت]?زادت?|نقصت?)(?!\p{L})/iu;

/** What lay there at another time, held against what lies there now. */
function thenAndNow({ t, money, rates }: Basis, account: HesabBanki, time: string, before: number): string {
  // With 5 million then and 3 million now, the change is 2 million and the word is "less"; the
  // sign lives only in that word.
  const held = worthOf(account, rates);
  const [was, now, change] = [before, held, Math.abs(held - before)].map((rials) => money.ofRials(rials));
  const than = held < before ? t('کمتر', 'less', 'أقل') : t('بیشتر', 'more', 'أكثر');
  return t(
    `${time} در «${account.name}» ${was} بود؛ الان ${now}، یعنی ${change} ${than}.`,
    `${time}: “${account.name}” held ${was}. Now it is ${now}, ${change} ${than}.`,
    `${time}: كان في «${account.name}» ${was}، والآن ${now}، أي ${change} ${than}.`,
  );
}

/** "How much is in the housing fund?", and then "when did we last put money in?" */
export function putThere({ answerAs, slots, told }: Asked): Answer | undefined {
  // Applies only if the question itself names no thing, person or account. Then the account last
  // spoken of becomes the target of the transfers.
  const place = slots.has('what', 'who', 'account') ? undefined : focusOf(told);
  return place?.kind === 'account' ? answerAs('moved.sum', [...slots.marks, ...markOf('to', place.name)]) : undefined;
}

/** "کدوممون بیشتر پول داره؟" */
const ofUs = /(?<!\p{L})(?:کدوم(?:مون|مان)|کی|who|which of us|منو|مين|من[يو] بينا)(?!\p{L})/iu;

const balance: Tell = (asked) => {
  const { basis, form, slots, text } = asked;
  const { t, money, now, db, owner, rates } = basis;
  // "اگه پول زارع رو بدم چقدر تو کارت میمونه؟", "after the rent cheque, what's left on it?"
  const there = (lasting.test(text) ? enoughForIt(asked) : undefined) ?? leftThere(asked);
  // Questions about what would be left after a payment end here, before any account is worked out.
  if (there) return there;
  const called = accountsIn(asked);
  // "حساب زارع" is how we stand with him.
  const [whom, ...more] = tellingWords(slots.all('account').join(' ')).filter(
    (word) => slots.named(word, 'person').length === 1,
  );
  // If the words lead to no account, but exactly one of them names a person, the question is about
  // the standing with that person. With two such words the answer from `accountsIn` is kept.
  if (isAnswer(called))
    return whom && more.length === 0 ? asked.answerAs('person.account', markOf('who', whom)) : called;
  // "Who has more, Amir or I?" is asked of both, and "where is most of our cash?" of all.
  const isSomebodys = ({ id }: HesabBanki) =>
    slots.members.some((member) => slots.named(member, 'account').some((own) => own.id === id));
  const isOther = (word: string) => slots.isMember(word) && !isSelf(word) && !saysOwnAccount(word);
  const words: readonly string[] = text.match(/\p{L}+/gu) ?? [];
  // "All bank accounts and the cash"
  const isOfBoth = words.some(isCash) && [isBank, areCards].some((is) => words.some(is));
  const isRanked = /\.(?:most|least)$/.test(form);
  // A ranking, or a question about cash and bank together, needs more than one account to look at.
  // If only one was found, the search widens to `among` below.
  const isOfOne = (isOfBoth || isRanked) && called.length === 1;
  const isOfUs = isRanked && ofUs.test(text);
  const isOfPeople =
    slots.has('who') || isOfUs || (words.some(isOther) && (saysOwnAccount(text) || words.some(isSelf)));
  // Once people are compared, only accounts that go by the name of a member stay in, so a shared
  // one that bears nobody's name is left out.
  const among = isOfPeople ? accountsOf(basis).filter(isSomebodys) : accountsOf(basis);
  const found = inBank(asked, isOfOne || isOfUs ? among : called);
  // "از پس‌انداز ده میلیون بردارم چقدر میمونه"
  const said = found.length === 1 ? slots.money()?.rials : undefined;
  // "تو کیفم باید ۸۰۳ هزار باشه، درسته؟" takes nothing out, and "how much should be there? I find 20 million" neither.
  const isThere = said && Math.abs(said / worthOf(found[0]!, rates) - 1) < 0.05;
  // An amount within 5 percent of the balance is taken as a check of it: 803 thousand against 820
  // thousand is off by about 2 percent. Any other amount is money to be spent and goes to
  // `plan.afford`, unless the text matches `mustMove` and does not ask what is left.
  if (said && !isThere && (read(text).has('left') || !mustMove.test(text))) return asked.answerAs('plan.afford');
  const period = slots.period();
  // "How much has it grown since Mehr?" begins with what lay there then.
  const since = period && +period.to > now && +period.from < now && grew.test(text) ? period.from : undefined;
  // Three cases. For growth within a period still running, the moment is its start; for a period
  // that is over, its end; otherwise there is no such moment and the present balance counts.
  const then = since ? { name: dayOf(basis, since), to: since } : period && +period.to <= now ? period : undefined;
  // Of some nobody knows what lay there then.
  const rows = found
    .flatMap((account): readonly Row[] => {
      // An undefined earlier balance drops the account from the rows, so it is not added up as
      // zero.
      const rials = then ? balanceBefore(db, owner, account, then.to) : worthOf(account, rates);
      return rials === undefined ? [] : [{ kind: 'account', id: account.id, name: account.name, rials }];
    })
    .toSorted((a, b) => (form === 'balance.least' ? a.rials! - b.rials! : b.rials! - a.rials!));
  // The order carries meaning: the first row is the answer to a ranking, the smallest for
  // `balance.least` and the largest for the other forms.
  const [first, ...others] = rows;
  if (!first) return noAccount(basis);
  const rials = rows.reduce((all, one) => all + one.rials!, 0);
  const links = linksTo(basis, 'account', found);
  const sum = money.ofRials(rials);
  if (others.length === 0)
    return {
      text: then
        ? thenAndNow(basis, found[0]!, then.name, rials)
        : t(`در «${first.name}» ${sum} هست.`, `“${first.name}” holds ${sum}.`, `في «${first.name}» ${sum}.`),
      facts: { rials, rows },
      links,
    };
  const isMost = form === 'balance.most';
  // Set only for rankings. It decides the opening sentence, and whether the facts carry the amount
  // of that one account or the sum of all.
  const one = isRanked ? first : undefined;
  const own = money.ofRials(one?.rials ?? 0);
  const head = !one
    ? t(
        `روی هم ${sum}، در ${rows.length} حساب:`,
        `${sum} in all, on ${rows.length} accounts:`,
        `المجموع ${sum}، في ${rows.length} حسابات:`,
      )
    : t(
        `${isMost ? 'بیشترین' : 'کمترین'} پول در «${one.name}» است: ${own}.`,
        `“${one.name}” holds the ${isMost ? 'most' : 'least'}: ${own}.`,
        `${isMost ? 'أكثر' : 'أقل'} المال في «${one.name}»: ${own}.`,
      );
  const lines = rows.map((row) => `${row.name}: ${money.ofRials(row.rials!)}`);
  return {
    text: `${then ? `${then.name}: ` : ''}${head}\n\n${listed(lines)}`,
    facts: { rials: one?.rials ?? rials, rows },
    links,
    ...(one && { own: [{ slot: 'account', said: one.name }] }),
  };
};

const took = /(?<!\p{L})(?:برداشت\p{L}*|withdr[ae]w\p{L}*|t(?:ake|ook) out|سحب\p{L}*)(?!\p{L})/iu;
/** Into and out of accounts, transfers included. */
const flow: Tell = (asked) => {
  const { basis, slots } = asked;
  // Growth of a named account is a matter of its balance, not of the single movements.
  if (slots.has('account') && grew.test(asked.text)) return asked.answerAs('balance.one');
  const { t, money, now, language, rates, db, owner } = basis;
  const found = accountsIn(asked);
  if (isAnswer(found)) return found;
  const period = slots.period() ?? periodAround(now, 'month', language);
  const ids = new Set(found.map(({ id }) => id));
  const movedFrom = (from: Date) =>
    transactionsBetween(db, owner, from, period.to).flatMap((transaction) => {
      // Adds up what one transaction does to all the chosen accounts together. When the effects on
      // two of them cancel out, the sum is 0 and the transaction is left out, since no money came
      // or went.
      const rials = found.reduce((sum, { id }) => sum + balanceEffectOf(transaction, id, rates), 0);
      const isOwn = ids.has(transaction.hesabBankiId ?? '') || ids.has(transaction.hesabBankiMaghsadId ?? '');
      return isOwn && rials !== 0 ? { transaction, rials } : [];
    });
  const moved = movedFrom(period.from);
  // "How much did we take out the last time?" speaks of no month.
  const isOpen = !slots.has('when') && (moved.length === 0 || read(asked.text).has('newest'));
  // Searches from the epoch on, and `find` takes the first hit, so this relies on
  // `transactionsBetween` giving the newest first. If the text speaks of taking out, only a
  // negative effect will do.
  const last = isOpen ? movedFrom(new Date(0)).find(({ rials }) => rials < 0 || !took.test(asked.text)) : undefined;
  const day = last && dayOf(basis, last.transaction.tarikh!);
  // Runs again for the day that was found. Now there is a `when`, so `isOpen` is false and it
  // cannot go round a second time.
  if (day) return flow({ ...asked, slots: slots.with([...slots.marks, ...markOf('when', day)]) });
  // Both are positive from here on: effects of +5, −2 and −1 give 5 that came and 3 that went.
  const [came, went] = [sumOf(moved.filter(({ rials }) => rials > 0)), -sumOf(moved.filter(({ rials }) => rials < 0))];
  const name = found.length === 1 ? `«${found[0]!.name}»` : t('حساب‌ها', 'your accounts', 'حساباتك');
  const links = linksTo(basis, 'account', found);
  const largest = moved.toSorted((a, b) => Math.abs(b.rials) - Math.abs(a.rials)).slice(0, 5);
  const lines = largest.map(
    ({ transaction, rials }) =>
      `${titleOf(basis, transaction)}: ${rials > 0 ? '+' : '−'}${money.ofRials(Math.abs(rials))}`,
  );
  const [inflow, outflow, left] = [came, went, worthOf(found[0]!, rates)].map((rials) => money.ofRials(rials));
  // That nothing came in is said only when nothing went out either. With 0 in and 3 out, the first
  // part is `false` and is filtered away.
  const parts = [
    came > 0
      ? t(`${inflow} به ${name} آمد`, `${inflow} came into ${name}`, `دخل ${name} ${inflow}`)
      : went === 0 && t(`چیزی به ${name} نیامد`, `nothing came into ${name}`, `لم يدخل ${name} شيء`),
    went > 0
      ? t(`${outflow} از ${name} رفت`, `${outflow} went out of ${name}`, `خرج من ${name} ${outflow}`)
      : t('چیزی از آن نرفت', 'nothing went out', 'لم يخرج منه شيء'),
  ].filter((part) => part !== false);
  const rest = found.length === 1 ? ` ${t(`الان ${left} مانده.`, `It holds ${left} now.`, `فيه الآن ${left}.`)}` : '';
  // The amount in the facts is the net of both directions, and the count covers all movements,
  // though at most five are listed.
  return {
    text: `${period.name}${t(' ', ': ', ': ')}${joined(basis, parts)}.${rest}\n\n${listed(lines)}`,
    facts: { rials: came - went, count: moved.length, rows: largest.map(rowOf) },
    links,
  };
};

/** "Did we put anything there?" */
export const puts =
  /(?<!\p{L})(?:(?:گذاشت|ریخت)\p{L}*|put|pa(?:y|id) in|add(?:ed)?|saved?|حط+ي?(?:ت|نا)|وف+رنا?)(?!\p{L})/iu;
/** Between own accounts. */
const moves: Tell = (asked) => {
  const { answerAs, basis, slots, text } = asked;
  // The same marks with the target renamed to a plain account, for forms that look at one account
  // instead of a direction.
  const there = inSlot(slots.marks, 'to', 'account');
  // "How much has the savings account grown since last month?"
  if (slots.marks.every(({ slot }) => /^(?:account|to|what|when)$/.test(slot)) && grew.test(text))
    return answerAs('balance.one', there);
  // "How much did we put into the savings?"
  if (puts.test(text) && slots.has('account') && !slots.has('to'))
    return answerAs('moved.sum', inSlot(slots.marks, 'account', 'to'));
  // "How much interest did the savings account pay this year?"
  const interest = tellingWords(text).find((word) => slots.isCalled('سود', word));
  // Interest is income, not a transfer, so it is passed on together with the word that was used
  // for it.
  if (interest) return answerAs('earned.sum', [...there, ...markOf('what', interest)]);
  const { t, money, now, language, rates, db, owner } = basis;
  const isEach = monthlySaid.test(text);
  const isLast = !slots.has('when') && (read(text).has('newest', 'when') || /(?<!\p{L})آخر(?!\p{L})/u.test(text));
  // Without a period, the current month counts, or the current year if a monthly figure is wanted,
  // as one month would give no average.
  const { name: time, ...period } = slots.period() ?? periodAround(now, isEach ? 'year' : 'month', language);
  const all = accountsOf(basis);
  const names = all.map(({ name }) => name);
  // One name that fits no account ends the answer here, with the known names at hand. Otherwise
  // its side would count as open and let all transfers through.
  const stranger = slots.all('account', 'to').find((said) => accountsNamed({ basis, slots }, said).length === 0);
  if (stranger) return unknown(basis, stranger, names);
  const sideOf = (...own: readonly SlotName[]) => {
    const named = slots.in(...own).filter(({ said }) => saysOwnAccount(said) || !namesNothing(said));
    const ids = named.flatMap(({ said }) => accountsNamed({ basis, slots }, said).map(({ id }) => id));
    const called = all.flatMap(({ id, name }) => (ids.includes(id) ? t(`«${name}»`, `“${name}”`, `«${name}»`) : []));
    // A side for which no account was named accepts any account; that is how "into the savings"
    // finds transfers from everywhere.
    return { name: joined(basis, called), has: (id: string | null) => ids.length === 0 || ids.includes(id ?? '') };
  };
  const [from, to] = [sideOf(...naming), sideOf('to')];
  // Only records of type `enteghal` that fit both sides count. An amount that cannot be expressed
  // in rials enters the sum as 0 but still adds to the number of transfers.
  const moved = transactionsBetween(db, owner, isLast ? new Date(0) : period.from, period.to).flatMap((transaction) => {
    const { transactionType, hesabBankiId, hesabBankiMaghsadId } = transaction;
    return transactionType === 'enteghal' && from.has(hesabBankiId) && to.has(hesabBankiMaghsadId)
      ? { transaction, rials: rialsOf(transaction, rates) ?? 0 }
      : [];
  });
  const between =
    [
      from.name && t(` از ${from.name}`, ` from ${from.name}`, ` من ${from.name}`),
      to.name && t(` به ${to.name}`, ` to ${to.name}`, ` إلى ${to.name}`),
    ].join('') || t(' بین حساب‌هایت', ' between your accounts', ' بين حساباتك');
  const sum = money.ofRials(sumOf(moved));
  // "Who put more into the house account, Amir or I?"
  const sources = Map.groupBy(moved, ({ transaction }) => transaction.hesabBankiId);
  const bySource = all
    .flatMap(({ id, name }): readonly Row[] =>
      sources.has(id) ? [{ kind: 'account', id, name, rials: sumOf(sources.get(id)!) }] : [],
    )
    .toSorted((a, b) => b.rials! - a.rials!);
  // The split by source is shown only if sources were named and more than one of them gave
  // something.
  const rows = from.name && bySource.length > 1 ? bySource : [];
  // "ماهی چقدر بوده؟"
  const months = Math.max(Math.round((Math.min(+period.to, now) - +period.from) / (30.4 * dayMs)), 1);
  const mean = isEach && money.ofRials(sumOf(moved) / months);
  const aMonth = mean ? t(` یعنی ماهی ${mean}.`, ` That is ${mean} a month.`, ` أي ${mean} شهريًا.`) : '';
  // Takes the first transfer as the latest, so it too relies on the newest coming first.
  const day = isLast && moved[0] && dayOf(basis, moved[0].transaction.tarikh!);
  // None this month is no answer to who names none.
  const isNone = moved.length === 0 && !slots.has('when') && to.name;
  const then = markOf('when', day || (isNone ? t('امسال', 'this year', 'هذه السنة') : ''));
  // Runs again with the day of the last transfer, or with this year if the month had none for a
  // named target. The added `when` turns off both `isLast` and `isNone`, so this happens once.
  if (then.length > 0) return moves({ ...asked, slots: slots.with([...slots.marks, ...then]) });
  // "How much went off the house card?"
  if (moved.length === 0 && from.name && !to.name && !/انتقال|transfer|حو/u.test(text)) return answerAs('balance.flow');
  return {
    text: `${
      moved.length === 0
        ? t(`${time} انتقالی${between} ثبت نشده.`, `${time}: no transfers${between}.`, `${time}: لا تحويلات${between}.`)
        : t(
            `${time} ${sum}${between} جابه‌جا شد، در ${moved.length} انتقال.`,
            `${time}: ${sum} moved${between}, in ${moved.length} transfers.`,
            `${time}: انتقل ${sum}${between}، في ${moved.length} تحويلات.`,
          )
    }${aMonth}${rows.length > 0 ? `\n\n${listed(rows.map(({ name, rials }) => `${name}: ${money.ofRials(rials!)}`))}` : ''}`,
    facts: { rials: sumOf(moved), count: moved.length, rows: rows.length > 0 ? rows : moved.map(rowOf) },
  };
};

/** "Did Amir send money to the house account?" asks of no wage and no debt. */
export function movedThere({ answerAs, slots, text }: Asked): Answer | undefined {
  const who = slots.marks.filter(({ slot, said }) => slot === 'who' && slots.isMember(said));
  // An account is looked for only when a member of the household was named; a marked one goes
  // before one found in the text.
  const to = who.length > 0 ? (slots.all('account', 'to')[0] ?? slots.accountIn(text)) : undefined;
  const idsOf = (said: string) => slots.named(said, 'account').map(({ id }) => id);
  const own = who.flatMap(({ said }) => idsOf(said));
  // Gives up if the account is one of the sender's own, as that would be no transfer to somewhere
  // else. `every` is also true for an empty list, so a name that fits no account ends here as
  // well.
  if (!to || idsOf(to).every((id) => own.includes(id))) return;
  return answerAs('moved.sum', [...who, ...slots.marks.filter(({ slot }) => slot === 'when'), ...markOf('to', to)]);
}

/**
 * In days. The answer below speaks of three months, so the two have to change together.
 */
const lately = 90;

/** Its bank and card, and how much it is used. */
const about: Tell = (asked) => {
  const { basis } = asked;
  const { t, now, db, owner } = basis;
  const found = only(asked, accountsOf(basis), ({ name }) => name, 'account', naming);
  if (isAnswer(found)) return found;
  if (found.length === 0) return noAccount(basis);
  const recent = transactionsBetween(db, owner, startOfDay(now, -lately), new Date(now));
  // Counts by `hesabBankiId` alone, so a transfer does not add to the use of the account that
  // received it.
  const used = found
    .map((account) => ({ account, count: recent.filter(({ hesabBankiId }) => hesabBankiId === account.id).length }))
    .toSorted((a, b) => b.count - a.count);
  const lines = used.map(({ account: { name, bank, shomareCard }, count }) => {
    // The triple holds the name in Persian, English and Arabic, in that order; a bank that is not
    // in the table is told as not recorded.
    const called = memberOf<TextTriple>(bankNames, bank ?? '');
    const place = called
      ? t(`بانک ${called[0]}`, `${called[1]} Bank`, `بنك ${called[2]}`)
      : t('بانکش ثبت نشده', 'no bank recorded', 'بنكه غير مسجّل');
    const card = shomareCard && t(`کارت ${shomareCard}`, `card ${shomareCard}`, `بطاقة ${shomareCard}`);
    const often = t(`${count} تراکنش در سه ماه`, `${count} transactions in 3 months`, `${count} معاملات في ثلاثة أشهر`);
    return `${name}: ${[place, card, often].filter(Boolean).join(t('، ', ', ', '، '))}`;
  });
  return {
    text: listed(lines),
    facts: { count: used[0]!.count, rows: used.map(({ account: { id, name } }) => ({ kind: 'account', id, name })) },
    links: linksTo(basis, 'account', found),
  };
};

const uses: readonly SlotName[] = ['account', 'who'];
const source = 'list_accounts';

/**
 * The four balance forms share one teller, which tells them apart by the ending of the name. The
 * names are also written out in the `answerAs` calls above, so renaming one means changing it
 * there too.
 */
export const accountForms = {
  ...formRows('balance.all balance.one balance.most balance.least', {
    ...{ tell: balance, key: 'balances', uses, source },
    label: ['موجودی حساب‌ها', 'What is on the accounts', 'أرصدة الحسابات'],
  }),
  ...formRows('balance.flow', {
    ...{ tell: flow, key: 'money_in', uses: ['account', 'when'], source },
    label: ['ورودی و خروجی حساب', 'What came and went on an account', 'ما دخل الحساب وخرج منه'],
  }),
  ...formRows('moved.sum', {
    ...{ tell: moves, key: 'transfers', uses: ['account', 'to', 'when'], source },
    label: ['انتقال بین حساب‌ها', 'Transfers between accounts', 'التحويلات بين الحسابات'],
  }),
  ...formRows('account.about', {
    ...{ tell: about, key: 'most_used_account', uses, source },
    label: ['مشخصات حساب', 'About an account', 'عن الحساب'],
  }),
};
