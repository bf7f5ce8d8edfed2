// The first balance that a bank tells says what the account held before: from then on the books agree with it to the last rial.
import { countedIn, effectOn } from '#core/model/account-balance.ts';
import { newId } from '#core/model/ids.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { roundAway } from '#core/model/round.ts';
import type { Statement } from '#core/model/statement/statement.ts';
import { isForeign } from '#core/model/statement/told-money.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { prefAtom, textSet } from '#core/state/preferences.ts';
import { collections } from '#core/storage/index.ts';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import {
  adjustBalance,
  bankAccountsByIdProvider,
  heldByAccountProvider,
  openingBalance,
} from '#features/accounts/index.ts';
import { bankMessagesProvider, statementsProvider } from './inbox.ts';
import { statementsSinceProvider } from './ledger.ts';

/** The accounts of which this has been done. Whoever corrects a balance afterwards has the last word. */
const openedProvider = prefAtom<ReadonlySet<string>>('sms.openedAccounts', textSet, new Set());

export async function settleOpenings(store: AppStore): Promise<void> {
  const since = store.get(statementsSinceProvider);
  const messages = store.get(bankMessagesProvider) ?? [];
  const unsure = new Set(messages.flatMap(({ owner, accountId }) => (owner ? accountId : [])));
  // What may be an advert states no balance.
  const sure = new Set(messages.flatMap((one) => (one.isCertain && one.receivedAt >= since ? one.accountId : [])));
  for (const [id, statement] of store.get(statementsProvider) ?? []) {
    const account = store.get(bankAccountsByIdProvider).get(id);
    const begin = statement.lines.find(({ at, message }) => message && at >= since)?.at;
    if (
      !account ||
      begin === undefined ||
      !statement.told ||
      !sure.has(id) ||
      unsure.has(id) ||
      store.get(openedProvider).has(id)
    )
      continue;
    const isSet = await open(store, account, openingOf(store, account, statement, begin), begin);
    if (isSet) store.set(openedProvider, new Set([...store.get(openedProvider), id]));
  }
}

interface Opening {
  /** In the money of the account. */
  readonly held: number;
  /** From when on that counts; null where all that ever moved does. */
  readonly moment: string | null;
  /** By how much the books held less than the bank. */
  readonly missing: number;
}

/** What the account held by its bank before that moment. */
function openingOf(store: AppStore, account: HesabBanki, { told, lines }: Statement, begin: number): Opening {
  const rates = store.get(currencyRatesProvider);
  const own = new Set(lines.flatMap(({ id, at }) => (at >= begin ? id : [])));
  const all = (store.get(collections.transaction.listProvider) ?? []).filter(
    ({ hesabBankiId, hesabBankiMaghsadId }) => hesabBankiId === account.id || hesabBankiMaghsadId === account.id,
  );
  const isSince = ({ tarikh, bankLines }: Transaction) =>
    Date.parse(tarikh ?? '') >= begin || bankLines?.some((id) => own.has(id)) === true;
  const [since, before] = [all.filter(isSince), all.filter((one) => !isSince(one))];
  const moved = (transactions: readonly Transaction[]) =>
    transactions.reduce((sum, transaction) => sum + effectOn(account, transaction, rates), 0);

  const movedByBank = lines.reduce((sum, { at, amount }) => (at >= begin ? sum + amount : sum), 0);
  const byBank = (told!.amount - movedByBank) / (isForeign(account) ? 100 : 1);
  const inBooks = (store.get(heldByAccountProvider).get(account.id)?.amount ?? 0) - moved(since);
  const missing = roundAway(byBank - inBooks, 2);
  // A transfer has the time at which it left the other account.
  const moment = [new Date(begin).toISOString(), ...since.flatMap(({ tarikh }) => tarikh ?? [])].sort()[0]!;
  const held = roundAway(byBank - moved(before.filter(({ tarikh }) => tarikh && tarikh >= moment)), 2);
  // An account that began with nothing counts all that ever moved.
  return held === 0 ? { missing, held: roundAway(byBank - moved(before), 2), moment: null } : { missing, held, moment };
}

/**
 * Books that agree with the bank are dated, too: what is read in later of the time before was in its balance all along.
 * False while only the server could do it, and cannot be reached.
 */
async function open(store: AppStore, account: HesabBanki, opening: Opening, begin: number): Promise<boolean> {
  const [currencyId, rates] = [countedIn(account), store.get(currencyRatesProvider)];
  const corrected = account.mojodiEslahTarikh && Date.parse(account.mojodiEslahTarikh);
  // A person has said what it holds: since then, or as the bank says.
  if (corrected && (corrected >= begin || opening.missing === 0)) return true;
  if (corrected) {
    const held = (store.get(heldByAccountProvider).get(account.id)?.amount ?? 0) + opening.missing;
    const rials = roundAway(rates.inRials(held, currencyId) ?? 0);
    const own = currencyId === rialCurrencyId ? undefined : held;
    const { ok } = await adjustBalance({ opId: newId(), accountId: account.id, rials, own, asOf: new Date() });
    return ok;
  }
  const { mojodiAvaliye, mojodiAvaliyeArzi, mojodiAvaliyeTarikh } = account;
  await collections['hesab-banki'].save({
    ...account,
    ...openingBalance(currencyId, opening.held, opening.moment, rates),
  });
  if (opening.missing === 0) return true;
  showUndoMessage({
    text: tr(
      `موجودیِ «${account.name}» با پیامکِ بانک یکی شد`,
      `“${account.name}” now holds what the bank says`,
      `صار رصيد «${account.name}» كما يقول البنك`,
    ),
    icon: 'account_balance',
    tone: 'neutral',
    async onAction() {
      const now = await collections['hesab-banki'].find(account.id);
      const before = { mojodiAvaliye, mojodiAvaliyeArzi, mojodiAvaliyeTarikh };
      if (now) await collections['hesab-banki'].save({ ...now, ...before }).catch(showSaveFailure);
    },
  });
  return true;
}
