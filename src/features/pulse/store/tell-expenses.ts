// Tells of a new expense that is far above the usual: perhaps it was a transfer, perhaps somebody should know.
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import type { Movement } from '#core/model/advice/meaning.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import { adviceProvider } from '#core/money/advice.ts';
import { moneyProvider } from '#core/money/index.ts';
import { type AppEffect, openAppLink } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { storyMomentsEnabledProvider } from '#core/state/choices.ts';
import { tr } from '#core/state/language.ts';
import { type Codec, prefAtom } from '#core/state/preferences.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { transactionsProvider } from '#features/transactions/index.ts';
import { isUnusual } from '../logic/unusual-expense.ts';
import { showOnPhoneIfWelcome } from './phone-news.ts';
import { whenQuiet } from './when-quiet.ts';

/** What is older is no news, however late it was recorded. */
const newsDays = 7;
const comparedDays = 90;

const idsOrNothing: Codec<ReadonlySet<string> | undefined> = {
  read: (store, key) => {
    const ids = store.getString(key);
    return ids === undefined ? undefined : new Set(ids.split(','));
  },
  write: (store, key, ids) => store.setString(key, [...(ids ?? [])].join(',')),
};
/** The transactions of the last days that were looked at. */
const seenProvider = prefAtom('outlier.seen', idsOrNothing, undefined);

export const tellUnusualExpenses: AppEffect = (store) => whenQuiet(store, transactionsProvider, () => look(store));

function look(store: AppStore) {
  const transactions = store.get(transactionsProvider);
  if (!transactions || store.get(firstFetchProvider) !== 'done') return;
  const recent = entriesBetween(transactions, startOfDay(now(), 1 - newsDays), startOfDay(now(), 1));
  const seen = store.get(seenProvider);
  const fresh = recent.filter(({ id }) => !seen?.has(id));
  if (seen && fresh.length === 0) return;
  store.set(seenProvider, new Set(recent.map(({ id }) => id)));
  // The first look only learns what there is.
  if (!seen || !store.get(storyMomentsEnabledProvider)) return;

  // Gold, installments and money lent are no spending to wonder about.
  const living = (store.get(adviceProvider)?.movements ?? []).filter(
    ({ meaning, rials }) => (meaning === 'consumption' || meaning === 'spike') && rials < 0,
  );
  // What an import brings is no news, and what comes again and again, such as rent, is no wonder.
  const ids = new Set(fresh.filter(({ source }) => source !== 'import').map(({ id }) => id));
  const unusual = living.filter(({ transactionId, day, rials, meaning }) => {
    if (!ids.has(transactionId) || meaning !== 'spike') return false;
    const before = living.filter((other) => other.day <= day && other.day >= day - comparedDays);
    return isUnusual(
      -rials,
      before.filter((other) => other.transactionId !== transactionId).map((other) => -other.rials),
    );
  });
  const [largest] = unusual.toSorted((a, b) => a.rials - b.rials);
  if (largest) tell(store, largest);
}

function tell(store: AppStore, { transactionId: id, rials }: Movement) {
  const amount = store.get(moneyProvider).ofRials(-rials, { compact: true });
  const title = tr(
    `👀 ${amount} از حسابت رفت؛ خیلی بیشتر از معمولته`,
    `👀 ${amount} left your account; way more than usual`,
    `👀 خرج ${amount} من حسابك؛ أكثر بكثير من المعتاد`,
  );
  const hint = tr(
    'اگر خرج نبود، همین حالا درستش کن.',
    'If it wasn’t an expense, correct it now.',
    'إن لم يكن مصروفًا فصحّحه الآن.',
  );
  const link = `/app/transactions?open=${encodeURIComponent(id)}`;
  if (document.visibilityState !== 'visible') {
    showOnPhoneIfWelcome(store, { id: `outlier ${id}`, title, body: hint, link });
    return;
  }
  showToast({
    kind: 'info',
    icon: 'visibility',
    title,
    subtitle: hint,
    duration: 8000,
    actionLabel: tr('انتقال بود', 'It was a transfer', 'كان تحويلًا'),
    onPress: () => openAppLink(`${link}&type=enteghal`),
  });
}
