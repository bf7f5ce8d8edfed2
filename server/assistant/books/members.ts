// Whose money is whose: an account or an income that bears a name is that person's. Where others have such accounts and who
// speaks has none, what bears nobody's name is theirs, but for what all share or put aside.
import { typeOfAccount } from '#core/model/account-type.ts';
import { isHomeCurrency, tomanCurrencyId } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { isThing } from '../slots/same-things.ts';
import type { House } from '../slots/slots.ts';
import { isLatin, soundsOf } from '../words/consonants.ts';
import { isGivenName, isRelative } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';
import { filedIn, isPurse } from './picked.ts';
import { rulesOfFlow } from './usual.ts';

/** «پالتوی پروانه», «عینک پروانه», «آرایشگاه پروانه»: to whom several things belong, however rare the name. */
function ownersIn(basis: Basis): ReadonlySet<string> {
  const titles = new Set(filedIn(basis, 'hazine').map(({ title }) => title));
  const last = Map.groupBy(titles, (title) => title.split(' ').at(-1)!);
  return new Set([...last].flatMap(([word, all]) => (all.length > 2 && !isThing(word) ? word : [])));
}

/** «حقوق امیر», «کارت خانمم», "Emma's card" */
const namesIn = (title: string, owners: ReadonlySet<string> = new Set()) =>
  [...title.matchAll(/([\p{L}\p{M}\u200c]+)(['’]s)?/gu)].flatMap(([, word = '', of]) =>
    // «حساب جاری» is no "جاري", a neighbour.
    word !== 'جاری' &&
    ((of && !isThing(word)) || [isGivenName, isRelative].some((is) => is(spelled(word))) || owners.has(word))
      ? word
      : [],
  );

/** The first name of who speaks, where their money is told from that of others, and all who have some. */
export function membersOf(basis: Basis, firstName: string): Pick<House, 'speaker' | 'members'> {
  const accounts = basis.recordsOf('hesab-banki', HesabBanki).map(({ name }) => name);
  const named = [...accounts, ...rulesOfFlow(basis, 'daramad').map(({ title }) => title ?? '')];
  const owners = ownersIn(basis);
  // The rent from a flat for which much is paid is no income of somebody called so.
  const members = new Set(named.flatMap((name) => namesIn(name, accounts.includes(name) ? owners : undefined)));
  const speaker = members.size > 0 || named.some((name) => name.includes(firstName)) ? firstName : '';
  // «Golnaz's Candles» is that of گلناز.
  const own = spelled(speaker);
  const isAlso = (name: string) => isLatin(name) !== isLatin(own) && soundsOf(name) === soundsOf(own);
  return { speaker, members: [...members.add(speaker)].filter((name) => name && !isAlso(spelled(name))) };
}

const shared = /خانه|خونه|خانواد|مشتر[کك]|بيت|عائل|home|house|family|joint|shared/iu;
const purses = ['نقدی', 'جیب', 'pocket', 'wallet', 'کیف پول'];
const work = /(?<!\p{L})کار(?!\p{L})/u;
/** What each account is called besides: «کارت کار» "کارت سعید" and "the work card", «جیب» "cash". */
export function otherNames(basis: Basis, speaker: string): ReadonlyMap<string, readonly string[]> {
  const owners = ownersIn(basis);
  const accounts = basis.recordsOf('hesab-banki', HesabBanki);
  const isNobodys = ({ name }: HesabBanki) => !shared.test(name) && namesIn(name, owners).length === 0;
  const isInUse = (account: HesabBanki) => typeOfAccount(account) !== 'deposit' || isPurse(basis, account.id);
  const free = accounts.filter((account) => isInUse(account) && isNobodys(account));
  const isCard = (account: HesabBanki) => typeOfAccount(account) === 'card';
  // Whose name only a purse bears has his cards besides.
  const isNamed = accounts.some((one) => one.name.includes(speaker) && typeOfAccount(one) !== 'cash');
  // «كارت أبو حسن» and «كارت أم حسن»: where each bears a name, one of them is that of who speaks.
  const own = free.some(isCard) ? free : accounts.filter(isCard);
  const called = accounts.map((account) => {
    const { id, name, currencyId } = account;
    const isOwn = !isNamed && (own.includes(account) || name.includes(speaker));
    // Dollars in a drawer are nobody's purse.
    const isCash = typeOfAccount(account) === 'cash' && isHomeCurrency(currencyId ?? tomanCurrencyId);
    const others = isCash ? purses : ['work', 'شغل'].map((word) => name.replace(work, word));
    const ofSpeaker = [...[name, ...others].map((one) => `${one} ${speaker}`), isCash ? speaker : `کارت ${speaker}`];
    return [id, isOwn ? [...others, ...ofSpeaker] : others] as const;
  });
  return new Map(called);
}
