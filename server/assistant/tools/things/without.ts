// "All we have without the land", "our debts apart from the loans": a total, and what is left of it.
import { worthOf } from '#core/model/property-worth.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { Property } from '#core/model/records/property.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Named, Piece } from '../../household.ts';
import type { Question } from '../../question.ts';
import { isAccount } from '../../reading.ts';
import { listed } from '../../tool.ts';
import { accountsIn, accountsOf } from '../accounts.ts';
import { debtsOf } from '../debts.ts';
import { entriesOf } from '../ledger/entries.ts';
import { netOf } from '../wealth.ts';
import type { Saying } from './asked.ts';
import { heldOn, isEnough } from './purse.ts';
import { type Found, saidWith } from './thing.ts';

/**
 * Totals what is owed, owned or on accounts, and says what remains once something is left out or
 * paid off. Debts, accounts, holdings and property are all turned into the same kind of part,
 * which carries the ids and marks by which a sentence can reach it. findWithout chooses one list
 * of parts, drops those that are named or marked, and adds up the rest; findBankDebt and
 * findAfterDebts draw on the same list of debts. Each finder gives undefined when the sentence
 * asks for more than its total can answer, and otherwise hands over a function that tells the
 * result.
 */
export interface Part {
  readonly name: string;
  readonly rials: number;
  readonly ids: readonly string[];
  /** By which words it can be left out, beside its name. */
  readonly marks: readonly string[];
}

/**
 * A bank loan bears both marks, so "loans" reaches it together with other loans, while "bankDebt"
 * reaches it alone. A debt to a person has no mark and can be left out only by its id.
 */
const owing = (basis: Basis): readonly Part[] =>
  debtsOf(basis).map(({ id, kind, name, rials }) => ({
    name,
    rials,
    ids: [id],
    marks: { bank: ['loans', 'bankDebt'], loan: ['loans'], person: [], shared: ['shared'] }[kind],
  }));

const onAccounts = (basis: Basis, assetIds: readonly string[]): readonly Part[] => {
  // Pairs each account with the assets that lie on it. Their ids are added to the account's own
  // below, so that naming dollars also reaches the account that holds them.
  const foreign = assetIds.flatMap((asset) => accountsIn(basis, asset).map(({ id }) => ({ id, asset })));
  return accountsOf(basis).map(({ id, name, noe, rials }) => ({
    name,
    rials,
    ids: [id, ...foreign.filter((one) => one.id === id).map(({ asset }) => asset)],
    marks: noe === 'deposit' ? ['savings', 'account'] : ['account'],
  }));
};

function owned(basis: Basis): readonly Part[] {
  const { db, owner, now, language, recordsOf, rates } = basis;
  const { holdings } = belongings(db, owner, now).portfolioAt(now);
  // Nothing here has a mark, so holdings and property are left out only by id. What cannot be
  // brought to rials counts as 0, and findWithout then leaves it off the list.
  return [
    ...holdings
      .filter(({ quantity }) => quantity > 0)
      .map(({ typeId, value }) => {
        // A holding whose type is not found is still kept as a part, so its value stays in the
        // total.
        const type = findType(db, owner, typeId);
        const { name } = AssetType.read(type ? sentType(type) : {});
        return { name: tradedName(name ?? '', language), rials: value, ids: [typeId], marks: [] };
      }),
    ...recordsOf('property', Property).map((one) => ({
      name: one.title ?? '',
      rials: rates.inRials(worthOf(one), one.currencyId) ?? 0,
      ids: [one.id],
      marks: [],
    })),
  ];
}

/**
 * Something held on an account can be in both lists, so whoever adds these up has to pass them
 * through `once` first.
 */
export const partsOwned = (basis: Basis, assetIds: readonly string[]): readonly Part[] => [
  ...onAccounts(basis, assetIds),
  ...owned(basis),
];

/**
 * Only onAccounts gives this mark, and `once` tells the two records of one thing apart by it. An
 * account with the ids of itself and of dollars gives way to the dollar holding; where there are
 * only accounts, nothing is dropped.
 */
const isOnAccount = ({ marks }: Part) => marks.includes('account');
/** What is recorded both as dollars and as the account where they lie counts once, beside gold as the former. */
export const once = (parts: readonly Part[]): readonly Part[] =>
  parts.every(isOnAccount)
    ? parts
    : parts.filter(
        (part) =>
          !isOnAccount(part) || !parts.some((one) => !isOnAccount(one) && one.ids.some((id) => part.ids.includes(id))),
      );

/** "چقدر به بانک بدهکاریم": its loans, and not what is paid off to a shop. */
export function findBankDebt({ basis, reading }: Question, sayings: readonly Saying[]): Found | undefined {
  const { t, money } = basis;
  const word = saidWith(sayings, 'bankDebt');
  // A name or a "without" in the sentence narrows the question, and the total of all bank loans
  // would not answer it.
  if (word.length === 0 || reading.pieces.length > 0 || saidWith(sayings, 'without').length > 0) return;
  const loans = owing(basis).filter(({ marks }) => marks.includes('bankDebt'));
  const total = money.ofRials(loans.reduce((sum, { rials }) => sum + rials, 0));
  const tell = () =>
    [
      t(`${total} به بانک بدهکاری.`, `You owe banks ${total}.`, `عليك للبنوك ${total}.`),
      listed(loans.map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`)),
    ].join('\n\n');
  return {
    things: [
      {
        title: t('اقساط', 'Installments', 'الأقساط'),
        route: '/app/aghsat',
        facts: [['?sum ?total ?left ?own ?owing ?list ?bank', tell]],
      },
    ],
    source: 'list_installments',
    said: word.flatMap(({ said }) => said),
  };
}

/** "اگه همه بدهیا رو بدیم چقد میمونه" */
export function findAfterDebts(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading } = question;
  const { t, money } = basis;
  const ofAny = saidWith(sayings, 'owing');
  // A word for debts in general wins over one for loans: where both are said, every debt counts.
  const isOfLoans = ofAny.length === 0;
  const word = isOfLoans ? saidWith(sayings, 'loans') : ofAny;
  // "بدهیامونو صاف کنیم چقدر از پس اندازمون میمونه", "با پس‌انداز میشه همه‌ی وام‌ها رو بست؟"
  const purse = word.length > 0 && reading.pieces.length < 2 ? heldOn(question, sayings) : undefined;
  const isWhole = purse !== undefined && saidWith(sayings, 'wholly', 'ends').length > 0;
  const isAll =
    isWhole ||
    // "قرضامونو بدیم چیزی میمونه"
    /(?<!\p{L})(?:بدیم|بدهیم|بدم) (?:دیگه )?(?:چی|چق|چند)/u.test(reading.text) ||
    (saidWith(sayings, 'if').length > 0 && saidWith(sayings, 'may', 'paid', 'wholly').length > 0);
  // The pieces that name the purse are used up by it. Any other would ask for something that this
  // total does not cover.
  const others = reading.pieces.filter((piece) => !purse?.said.includes(piece));
  // Loans by themselves are weighed only against a purse that was named, and only if they are to
  // be paid off wholly.
  if (isOfLoans && !isWhole) return;
  if (word.length === 0 || !isAll || others.length + reading.times.length + reading.amounts.length > 0) return;
  const sumOf = (parts: readonly { readonly rials: number }[]) => parts.reduce((sum, { rials }) => sum + rials, 0);
  const owed = owing(basis).filter(({ marks }) => !isOfLoans || marks.includes('loans'));
  // Without a purse, all that lies on the accounts is set against the debts.
  const [held, debts] = [purse?.rials ?? sumOf(accountsOf(basis)), sumOf(owed)];
  // With 500 held and 320 owed the rest is 180, told as left; with 200 held it is 120, told as
  // missing. The sign is dropped here, so the wording has to compare `held` and `debts` again.
  const [has, sum, rest] = [held, debts, Math.abs(held - debts)].map((rials) => money.ofRials(rials));
  const tell = () =>
    purse
      ? isEnough(
          basis,
          purse,
          debts,
          isOfLoans ? t('همه‌ی وام‌ها', 'all loans', 'كل القروض') : t('همه‌ی بدهی‌ها', 'all debts', 'كل الديون'),
        )
      : held >= debts
        ? t(
            `${rest} می‌ماند: ${has} در حساب‌هایت داری و ${sum} بدهکاری.`,
            `${rest} would be left: your accounts hold ${has} and you owe ${sum}.`,
            `يبقى ${rest}: في حساباتك ${has} وعليك ${sum}.`,
          )
        : t(
            `${rest} کم است: ${has} در حساب‌هایت داری و ${sum} بدهکاری.`,
            `${rest} would be missing: your accounts hold ${has} and you owe ${sum}.`,
            `ينقص ${rest}: في حساباتك ${has} وعليك ${sum}.`,
          );
  return {
    things: [
      {
        title: t('بدهی و طلب', 'Debts', 'الديون'),
        route: '/app/talab',
        facts: [
          [
            `${isWhole ? 'left/can/enough/may/wholly/ends ?left ?can ?enough ?if ?ends ?savings ?saved ?aside ?gave ?came' : 'left ?if ?list ?dues ?gave'} ?all ?total ?may ?paid ?wholly ?sum ?own ?account ?balance`,
            tell,
          ],
        ],
      },
    ],
    source: 'list_dong_balances',
    said: [...word.flatMap(({ said }) => said), ...(purse?.said ?? [])],
  };
}

/**
 * Limits the lines shown and not the sum. As the parts are sorted by size, the smallest go
 * unlisted.
 */
const most = 6;
const isAsset = ({ kind }: Named) => kind === 'asset';

export function findWithout(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading } = question;
  const { t, money } = basis;
  const [without] = saidWith(sayings, 'without');
  // "کل بدهی منهای طلب" weighs the two.
  if (!without || reading.amounts.length > 0 || saidWith(sayings, 'owed').length > 0) return;
  // "خالص دارایی بدون بدهی", "هرچی داریم منهای بدهی": what is owned less what is owed.
  const owed = saidWith(sayings, 'owing');
  // `to` is the index after the last word, so this holds where the word for debts follows
  // "without" directly.
  const isLessDebts = owed.length === 1 && owed[0]!.from === without.to && reading.pieces.length === 0;
  if (isLessDebts || (saidWith(sayings, 'worth').length > 0 && owed.length > 0)) return;
  const has = (...marks: readonly string[]) => saidWith(sayings, ...marks).length > 0;
  // "جمع نقد و بانک رو بده. دلار رو حساب نکن": only what stands beside it is left out.
  const gap = (from: number, to: number) => reading.text.slice(reading.words[from]?.from, reading.words[to - 1]?.to);
  // The stretch reaches from whichever starts first to whichever ends last, so it works on either
  // side of "without". A stop or a comma in between means that the piece belongs to something
  // else.
  const isBeside = (piece: Piece) =>
    !/[.،؛؟?\n]/.test(gap(Math.min(piece.from, without.from), Math.max(piece.to, without.to)));
  const near = reading.pieces.filter(isBeside);
  // "خونه و طلا بدون زمین" leaves out the land.
  const behind = near.filter(({ from }) => from >= without.to);
  // Where nothing follows, what stands before is meant, as in "دلار رو حساب نکن" with its verb at
  // the end.
  const beside = behind.length > 0 ? behind : near;
  // Taken from the whole sentence and not only from beside "without", since an asset may also say
  // which money is asked about.
  const assetIds = reading.pieces.flatMap(({ named: all }) => all.filter(isAsset)).map(({ id }) => id);
  const held = belongings(basis.db, basis.owner, basis.now)
    .portfolioAt(basis.now)
    .holdings.map(({ typeId }) => typeId);
  const isOfMoney = reading.pieces.some((piece) => isAccount(reading, piece));
  if (!isOfMoney && !has('owing', 'account', 'balance', 'assets', 'worth', 'own', 'allMoney')) return;
  // Who speaks of debts leaves out loans, and who speaks of accounts the dollars that lie there.
  const of = has('owing') ? 'owing' : has('assets', 'worth') ? 'assets' : 'account';
  // These are functions so that only the chosen list is read and valued.
  const parts = {
    owing: () => owing(basis),
    assets: () => once(partsOwned(basis, held)),
    account: () => onAccounts(basis, assetIds),
  }[of]();
  const known = new Set(parts.flatMap(({ ids }) => ids));
  // "ماشین" is a category first, and the car among what is owned.
  const outOf = ({ named, parts: others }: Piece) => {
    // Ids that are not in the chosen list are passed over, and the parts of a piece are tried only
    // when none of its names is there.
    const full = named.filter(({ id }) => known.has(id));
    return full.length > 0 ? full : others.filter(({ id }) => known.has(id));
  };
  const named = new Set((beside.length > 0 ? beside : reading.pieces).flatMap(outOf).map(({ id }) => id));
  // No gold lies on accounts, but another name would be passed over in silence.
  const isOther = (piece: Piece) => outOf(piece).length === 0 && !piece.named.some(isAsset);
  if (reading.pieces.some(isOther)) return;
  // The word that chose the total must not empty it: every account is marked "account", so
  // "accounts without savings" would otherwise leave nothing. With "savings" as the only other
  // mark said, just the deposits go.
  const isOut = ({ ids, marks }: Part) =>
    ids.some((id) => named.has(id)) || marks.some((mark) => mark !== of && has(mark));
  // Parts worth 0 are dropped from the list, which changes nothing in the total.
  const left = parts.filter((part) => !isOut(part) && part.rials !== 0).toSorted((a, b) => b.rials - a.rials);
  const total = money.ofRials(left.reduce((sum, { rials }) => sum + rials, 0));
  // Cheques are no debts here: the sum never holds them.
  const cheques = of === 'owing' && has('cheques') ? [t('چک‌ها', 'cheques', 'الشيكات')] : [];
  // Lists all that was left out, even what is worth 0, so that the answer shows each name was
  // understood.
  const out = [...parts.filter(isOut).map(({ name }) => `«${name}»`), ...cheques];
  const but =
    out.length > 0 ? t(` (بدون ${out.join('، ')})`, ` (without ${out.join(', ')})`, ` (دون ${out.join('، ')})`) : '';
  // "موجودی منهای چک‌ها"
  const taken =
    of === 'account'
      ? entriesOf(basis).filter(
          ({ kind, flow, isOpen }) =>
            isOpen && flow === 'out' && ((kind === 'cheque' && has('cheques')) || (kind === 'loan' && has('loans'))),
        )
      : [];
  // The same sum as in `total`, kept as a number because it is compared and subtracted below.
  const onHand = left.reduce((sum, { rials }) => sum + rials, 0);
  const minus = taken.reduce((sum, one) => sum + one.left, 0);
  const lessDues = () => {
    // With 900 on hand and 250 in open cheques, 650 is left; with 200 on hand, 50 is missing.
    const [rest, sum] = [money.ofRials(Math.abs(onHand - minus)), money.ofRials(minus)];
    return [
      onHand >= minus
        ? t(
            `${rest} می‌ماند: ${total} منهای ${sum}.`,
            `${rest} is left: ${total} less ${sum}.`,
            `يبقى ${rest}: ${total} ناقص ${sum}.`,
          )
        : t(
            `${rest} کم است: ${total} داری و ${sum} لازم است.`,
            `${rest} is missing: you have ${total} and need ${sum}.`,
            `ينقص ${rest}: لديك ${total} والمطلوب ${sum}.`,
          ),
      listed(taken.map(({ name, left: rials }) => `${name}: ${money.ofRials(rials)}`)),
    ].join('\n\n');
  };
  // "خالص دارایی بدون ماشین": homes and land are in no net worth.
  const land = new Set(basis.recordsOf('property', Property).map(({ id }) => id));
  // Subtracting property from a figure that never held it would make the net worth too low. With a
  // net worth of 1000, leaving out gold of 200 and land of 400 gives 800.
  const counted = parts.filter((part) => isOut(part) && !part.ids.some((id) => land.has(id)));
  const net = () => money.ofRials(netOf(basis).rials - counted.reduce((sum, { rials }) => sum + rials, 0));
  // The \b is needed only for "net", which would otherwise be found inside longer Latin words.
  const isNet = of === 'assets' && /خالص|صافي|\bnet\b/iu.test(reading.text);
  const tellNet = () =>
    t(`خالص دارایی‌ات ${net()} است${but}.`, `Your net worth is ${net()}${but}.`, `صافي ثروتك ${net()}${but}.`);
  const tellAll = () =>
    [
      t(`روی هم ${total}${but}.`, `${total} altogether${but}.`, `${total} إجمالًا${but}.`),
      listed(left.slice(0, most).map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`)),
    ].join('\n\n');
  // The tellers cannot compete: `taken` is filled only for accounts and `isNet` holds only for
  // assets. Where no open cheque or loan is found, the plain total is told.
  return {
    things: [
      {
        title: of === 'owing' ? t('بدهی و طلب', 'Debts', 'الديون') : t('دارایی‌ها', 'Assets', 'الأصول'),
        route: of === 'owing' ? '/app/talab' : '/app/daraei',
        facts: [
          [
            `?owing ?account ?balance ?assets ?worth ?own ?allMoney ?sum ?total ?list ?all ?loans ?cheques ?shared ?savings ?bankDebt`,
            taken.length > 0 ? lessDues : isNet ? tellNet : tellAll,
          ],
        ],
      },
    ],
    source:
      of === 'owing' ? 'list_dong_balances' : of === 'assets' || assetIds.length > 0 ? 'list_assets' : 'list_accounts',
    said: [...without.said, ...reading.pieces],
  };
}
