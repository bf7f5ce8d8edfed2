// What the person hears of messages: the open app says what it recorded, the phone tells the rest while the app is out of
// sight.
import { atom } from 'jotai';
import { spotlightNoticesProvider, withdrawSpotlightNoticeProvider } from '#core/live/notices.ts';
import {
  mayPhoneRing,
  notificationPreferences,
  usualNotificationPreferences,
} from '#core/live/notification-preferences.ts';
import { dayMs } from '#core/model/day-number.ts';
import { coveredAmount, formatNumber } from '#core/model/format.ts';
import { docOf, numberOrNull } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { hideBalanceProvider, moneyProvider } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { showNotification, withdrawNotification } from '#core/platform/notifications.ts';
import { now } from '#core/platform/phone.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { smsOsNotifyProvider } from '#core/state/choices.ts';
import { localeControllerProvider, textsProvider, tr } from '#core/state/language.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { bankAccountsByIdProvider } from '#features/accounts/index.ts';
import type { PhoneMessage } from '../logic/account-messages.ts';
import type { InstallmentMatch } from '../logic/installments.ts';
import type { BankMessage, UnknownSender } from '../logic/message.ts';
import { areSameSender } from '../logic/senders.ts';
import { unknownSendersProvider } from './inbox.ts';
import { unknownSenderNotice } from './marks.ts';

/** As the bank wrote it; covered while amounts are hidden. */
const messageAmountProvider = atom((get) => {
  const isHidden = get(hideBalanceProvider);
  const language = get(localeControllerProvider);
  const suffix = get(textsProvider)('﷼', 'Rial', 'ريال');
  // The atom holds a function rather than a text, so callers fetch it for each message and it
  // follows the language and the hiding of amounts as they stand then.
  return ({ amount, foreign }: BankMessage) => {
    // Foreign money goes through the formatter of moneyProvider in its own currency; the rial
    // suffix belongs only to the branch below.
    if (foreign) return get(moneyProvider).own(foreign.amount, foreign.currencyId);
    return isHidden ? coveredAmount : formatNumber(amount, { suffix, language });
  };
});

/**
 * An account that is not in the map and one whose name is empty both fall back to the label of the
 * sender, which is why this is || and not ??.
 */
const accountNameOf = ({ accountId, senderLabel }: BankMessage) =>
  appStore().get(bankAccountsByIdProvider).get(accountId)?.name || senderLabel;

export function tellRecorded(message: BankMessage) {
  const amount = appStore().get(messageAmountProvider)(message);
  const ofMoney: TextTriple = message.direction === 'hazine' ? words.expense : words.income;
  // A message that says cash is called a transfer whatever its direction, as asDrawn books it as
  // one when it finds a purse for it.
  const kind = tr(...(message.says === 'cash' ? words.transfer : ofMoney));
  showToast({
    kind: 'success',
    icon: 'auto_awesome',
    title: tr(`${amount} خودکار ثبت شد`, `${amount} recorded automatically`, `سُجّل ${amount} تلقائيًا`),
    subtitle: `${accountNameOf(message)} • ${kind} ${tr('از پیامک', 'from SMS', 'من الرسائل')}`,
    onPress: () => void pushRoute('/app/sms-inbox'),
  });
}

/**
 * Asked anew at each call, since the app can come into view between two messages.
 */
const isOutOfSight = () => document.visibilityState !== 'visible';
/**
 * Three things must agree: the choice for bank messages, the app being out of sight, and the
 * general preferences, for which the usual ones stand in while no value is there.
 */
function mayNotify(): boolean {
  const { get } = appStore();
  if (!get(smsOsNotifyProvider) || !isOutOfSight()) return false;
  return mayPhoneRing(get(notificationPreferences.provider).value ?? usualNotificationPreferences);
}

/**
 * The keys of matches are those of messages, and only waiting messages are looked up in it.
 */
interface Told {
  readonly recorded: readonly BankMessage[];
  readonly waiting: readonly BankMessage[];
  readonly matches: ReadonlyMap<string, InstallmentMatch>;
}

/**
 * Both stay in three languages until tr picks one when the notification is shown, so the constants
 * below need no rebuilding when the language changes.
 */
interface Words {
  readonly title: TextTriple;
  readonly hint: TextTriple;
}

const recordedWords: Readonly<Record<BankMessage['direction'], Words>> = {
  hazine: {
    title: ['✅ برداشت خودکار ثبت شد', '✅ Withdrawal recorded automatically', '✅ تم تسجيل السحب تلقائيًا'],
    hint: ['👀 بزن و یک نگاه بینداز', '👀 Tap to take a look', '👀 اضغط لإلقاء نظرة'],
  },
  daramad: {
    title: ['✅ واریز خودکار ثبت شد', '✅ Deposit recorded automatically', '✅ تم تسجيل الإيداع تلقائيًا'],
    hint: ['👀 بزن و یک نگاه بینداز', '👀 Tap to take a look', '👀 اضغط لإلقاء نظرة'],
  },
};
const waitingWords: Readonly<Record<BankMessage['direction'], Words>> = {
  hazine: {
    title: ['💸 از حسابت برداشت شد', '💸 Money left your account', '💸 تم السحب من حسابك'],
    hint: ['👆 بزن تا این هزینه را ثبت کنی', '👆 Tap to record this expense', '👆 اضغط لتسجيل هذا المصروف'],
  },
  daramad: {
    title: ['💰 پول به حسابت واریز شد!', '💰 Money landed in your account!', '💰 وصل مال إلى حسابك!'],
    hint: ['👆 بزن تا این درآمد را ثبت کنی', '👆 Tap to record this income', '👆 اضغط لتسجيل هذا الدخل'],
  },
};
const installmentWords = (name: string): Words => ({
  title: [
    `📆 احتمالاً قسطِ «${name}» کسر شد`,
    `📆 Looks like the “${name}” installment was charged`,
    `📆 يبدو أنه تم خصم قسط «${name}»`,
  ],
  hint: ['👆 بزن تا پرداختِ قسط را ثبت کنی', '👆 Tap to record the installment payment', '👆 اضغط لتسجيل دفع القسط'],
});

/** Says what really happened, so it comes after the recording. */
export function tellOfMessages({ recorded, waiting, matches }: Told) {
  // Decided once for the whole batch. When the answer is no, nothing is kept to be told later.
  if (!mayNotify()) return;
  const tell = (message: BankMessage, { title, hint }: Words, link = '/app/sms-inbox') => {
    const amount = appStore().get(messageAmountProvider)(message);
    const arrow = message.direction === 'hazine' ? '🔽' : '🔼';
    showNotification({
      id: message.key,
      kind: 'bank_sms.message',
      title: tr(...title),
      body: `${arrow} ${amount}\n🏦 ${accountNameOf(message)}\n${tr(...hint)}`,
      link,
    });
  };
  for (const message of recorded) tell(message, recordedWords[message.direction]);
  for (const message of waiting) {
    // A matching installment plan goes before the wording by direction, and its tap leads to the
    // installments instead of the inbox.
    const match = matches.get(message.key);
    if (match) tell(message, installmentWords(match.planTitle), '/app/aghsat');
    else tell(message, waitingWords[message.direction]);
  }
}

const noticePause = 30 * dayMs;
/** When the person last heard of each unknown sender, in epoch milliseconds. */
const noticedProvider = prefAtom<Readonly<Record<string, number>>>(
  'sms.unknownSenderNotifiedAt',
  json((value) =>
    Object.fromEntries(
      Object.entries(docOf(value)).flatMap(([address, at]) => {
        // Stored entries without a usable number are dropped, so their sender counts as one the
        // person never heard of.
        const time = numberOrNull(at);
        return time === null ? [] : [[address, Math.trunc(time)]];
      }),
    ),
  ),
  {},
);

/**
 * The last ten digits make one id of several spellings: +983000123456 and 03000123456 both give
 * sms.unknown:3000123456. A sender without digits goes by its name in lower case. Showing and
 * withdrawing both build the id here, so a change has to hold for both.
 */
const tipOf = ({ address }: UnknownSender) => {
  const digits = address.replace(/\D/g, '').slice(-10);
  return `sms.unknown:${digits || address.toLowerCase()}`;
};

/** Once in 30 days for each sender; home shows it, too, when there is no doubt that it is a bank. */
export function tellOfUnknownSenders(fresh: readonly PhoneMessage[]) {
  const store = appStore();
  for (const sender of store.get(unknownSendersProvider)) {
    const { address, isDecisive } = sender;
    // Read again in each round, because the round before may have written to it. Spreading a copy
    // taken before the loop would lose the addresses noted since.
    const noticed = store.get(noticedProvider);
    // A sender without an entry gives an infinite difference and is due at once; exactly 30 days
    // is due as well.
    const isDue = now() - (noticed[address] ?? Number.NEGATIVE_INFINITY) >= noticePause;
    // The list holds earlier unknown senders, too, so only one with a message among the fresh ones
    // is told of. The comparison allows for different spellings of an address.
    if (!isDue || !fresh.some((message) => areSameSender(message.address, address))) continue;
    // Noted before any notice goes out, so the pause runs from here whether or not the phone may
    // notify.
    store.set(noticedProvider, { ...noticed, [address]: now() });
    const title = tr('🏦 یه سرشماره رو یادت رفته؟', '🏦 Forgot to add a bank number?', '🏦 نسيت إضافة رقم بنكي؟');
    const body = tr(
      `از شماره‌ی ${address} پیامکِ بانکی اومد، ولی این شماره رو به وارنو معرفی نکردی. اضافه‌ش کنی، تراکنش‌هاش خودکار خونده می‌شن.`,
      `A bank SMS came from ${address}, but you haven’t told Varnu about this number yet. Add it and its transactions are read automatically.`,
      `وصلت رسالة بنكية من الرقم ${address}، لكنك لم تعرّف وارنو بهذا الرقم بعد. أضِفه لتُقرأ معاملاته تلقائيًا.`,
    );
    // The encoding matters for numbers that begin with a plus: unencoded, it would be read back as
    // a space.
    const link = `/app/sms-inbox?${new URLSearchParams({ sender: address })}`;
    if (mayNotify()) showNotification({ id: unknownSenderNotice(address), kind: 'bank_sms.sender', title, body, link });
    // A doubtful sender gets at most the phone notification. The notice on home does not depend on
    // mayNotify, so it is also set while the app is open.
    if (!isDecisive) continue;
    store.set(spotlightNoticesProvider, {
      id: tipOf(sender),
      title,
      body,
      kind: 'bank_sms.sender',
      payload: { route: link },
      serverId: null,
      createdAt: new Date(now()),
    });
  }
}

/** Whoever was linked or declined since needs no notice any more. */
export function withdrawNotices(store: AppStore): () => void {
  // The list at the time of the call is the starting point: senders that left it earlier are not
  // withdrawn here.
  let known = store.get(unknownSendersProvider);
  return store.sub(unknownSendersProvider, () => {
    const present = store.get(unknownSendersProvider);
    // Gone means that the exact address is no longer listed. Both notices are withdrawn without
    // asking which of them was shown.
    for (const sender of known.filter(({ address }) => !present.some((other) => other.address === address))) {
      store.set(withdrawSpotlightNoticeProvider, tipOf(sender));
      withdrawNotification(unknownSenderNotice(sender.address));
    }
    // Without this step a sender that appeared after the start would never be withdrawn: with A
    // known, then A and B, then A alone, B is missed only if the list still says A.
    known = present;
  });
}
