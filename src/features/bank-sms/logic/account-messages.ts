// Which messages tell of money on which account.
import { readAmount } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { SmsSender } from '#core/model/records/sms-sender.ts';
import { roundAway } from '#core/model/round.ts';
import { ownersOf } from '#core/model/statement/owners.ts';
import { type BankMessage, messageKey } from './message.ts';
import { directionByCard } from './reading/cards.ts';
import { namesForeignMoney } from './reading/own-money.ts';
import { type BankReceipt, readBankMessage } from './reading/read-message.ts';
import { activeSenders, areSameSender } from './senders.ts';
import { movementOf, readStatements, type Statements } from './statements.ts';

export interface PhoneMessage {
  readonly id: string;
  readonly address: string;
  readonly body: string;
  /** In epoch milliseconds. */
  readonly date: number;
  /** 2: the person sent it. */
  readonly type: number;
}

/** How the messages of an account are read. */
export interface AccountReading {
  readonly accountId: string;
  /** The account's bank sends nothing but one-time passwords: they count as purchases. */
  readonly readsOtp: boolean;
  /** The digits of its card, as far as they are known. */
  readonly card: string;
  /** In rials, as the server last counted. */
  readonly held: number;
  /** The currency in which the account is kept, unless that is a home one, and the rials in one unit; 0 if nobody knows. */
  readonly foreign?: { readonly currencyId: string; readonly name: string; readonly rials: number };
}

/** @param account undefined while none is chosen yet */
export const readingOf = (account: HesabBanki | undefined): AccountReading => ({
  accountId: account?.id ?? '',
  readsOtp: account?.parseOtpSms ?? false,
  card: account?.shomareCard ?? '',
  held: readAmount(account?.mojodi),
});

/** Whose messages belong to which account. */
export interface SenderLink extends AccountReading {
  readonly address: string;
  readonly label: string;
  /** The last digits of its cards and numbers, as messages named them. */
  readonly marks: readonly string[];
  /** Earlier messages do not count, in epoch milliseconds. */
  readonly since: number;
}

export const linksOf = (
  senders: readonly SmsSender[],
  readings: ReadonlyMap<string, AccountReading>,
  sinceOf: (sender: SmsSender) => number = () => 0,
): readonly SenderLink[] =>
  activeSenders(senders).flatMap((sender) => {
    const reading = readings.get(sender.hesabBankiId);
    if (!reading) return [];
    const marks = sender.marks ?? [];
    return { ...reading, address: sender.sender.trim(), label: sender.name, marks, since: sinceOf(sender) };
  });

const sentByPerson = 2;

const receipts = new WeakMap<PhoneMessage, Map<string | undefined, BankReceipt | undefined>>();

/**
 * Each message is taken apart once.
 * @param currency as `readBankMessage` takes it
 */
export function receiptOf(message: PhoneMessage, currency?: string): BankReceipt | undefined {
  const known = receipts.get(message) ?? new Map<string | undefined, BankReceipt | undefined>();
  receipts.set(message, known);
  if (!known.has(currency)) known.set(currency, readBankMessage(message.body, currency));
  return known.get(currency);
}

/** Nobody knows yet of which account it tells, nor in which money that is kept. */
export const receiptOfStranger = (message: PhoneMessage): BankReceipt | undefined =>
  receiptOf(message) ?? (namesForeignMoney(message.body) ? receiptOf(message, '') : undefined);

/**
 * The oldest first.
 * @param said what a person said of which account it is: by the id of a message, or by the mark that it names; "" for none that
 * the app knows
 */
export function accountMessages(
  messages: readonly PhoneMessage[],
  links: readonly SenderLink[],
  said: ReadonlyMap<string, string> = new Map(),
): Statements {
  const byNumber = new Map<string, { readonly links: readonly SenderLink[]; readonly messages: PhoneMessage[] }>();
  for (const message of messages) {
    if (message.type === sentByPerson) continue;
    const own = links.filter(({ since, address }) => message.date >= since && areSameSender(message.address, address));
    const number = own.map(({ accountId }) => accountId).join();
    if (!byNumber.has(number)) byNumber.set(number, { links: own, messages: [] });
    byNumber.get(number)!.messages.push(message);
  }
  const found = [...byNumber.values()].flatMap((one) => ofOneNumber(one.messages, one.links, said));
  return readStatements(found.sort((a, b) => a.receivedAt - b.receivedAt));
}

function messageOf(message: PhoneMessage, link: SenderLink): readonly BankMessage[] {
  const { id: messageId, address, body, date: receivedAt } = message;
  const receipt = receiptOf(message, link.foreign?.name);
  if (!receipt || (receipt.fromOtp && !link.readsOtp)) return [];
  return [bankMessage(receipt, link, { messageId, address, senderLabel: link.label || address, receivedAt, body })];
}

/**
 * A bank writes of all accounts from one number, also of those that the app does not know. Each message belongs to one of them:
 * by the card or the number that it names, or by the balance that it goes on from.
 */
function ofOneNumber(
  messages: readonly PhoneMessage[],
  links: readonly SenderLink[],
  said: ReadonlyMap<string, string>,
): readonly BankMessage[] {
  const byId = new Map(messages.map((message) => [message.id, message]));
  const read = (id: string, link: SenderLink, owner?: BankMessage['owner']) =>
    messageOf(byId.get(id)!, link).map((message) => (owner ? { ...message, owner } : message));
  const [inDollars, inRials] = [true, false].map((isForeign) =>
    links.filter((link) => Boolean(link.foreign) === isForeign),
  );
  const found: BankMessage[] = [];
  for (const [own, others] of [
    [inDollars!, inRials!],
    [inRials!, inDollars!],
  ] as const) {
    const [first] = own;
    if (!first) continue;
    // Who writes of dollars writes of the account that holds them.
    const isOfOthers = (message: PhoneMessage) =>
      others.length > 0 && Boolean(receiptOf(message, '')?.isForeign) !== Boolean(first.foreign);
    const all = messages
      .filter((message) => !isOfOthers(message))
      .flatMap((message) => read(message.id, own.find((link) => messageOf(message, link).length > 0) ?? first));
    // An advert, or a password, has no balance by which to tell.
    const isTold = ({ isDoubtful, fromOtp, says }: BankMessage) => !fromOtp && (!isDoubtful || says !== null);
    found.push(...all.filter((message) => !isTold(message)));
    const { byAccount, unsure } = ownersOf(
      all.filter(isTold).map((message) => ({ ...movementOf(message), id: message.messageId })),
      own.map(({ accountId, card, marks, held }) => ({
        accountId,
        held,
        marks: [card.slice(-4), ...marks].filter(Boolean),
      })),
      said,
    );
    const doubts = new Map(unsure.flatMap(({ part, accountId }) => part.map(({ id }) => [id, accountId])));
    for (const link of own) {
      for (const { id } of byAccount.get(link.accountId)!)
        found.push(...read(id, link, doubts.has(id) ? 'unsure' : undefined));
    }
    for (const [id, accountId] of doubts) if (accountId === undefined) found.push(...read(id, first, 'unknown'));
  }
  return found;
}

type Origin = Pick<BankMessage, 'messageId' | 'address' | 'senderLabel' | 'receivedAt' | 'body'>;

export function bankMessage(
  { amount, fee, balance, fromOtp, isDoubtful, isClear, isCertain, isForeign, cards, ...receipt }: BankReceipt,
  { accountId, readsOtp, card, foreign }: AccountReading,
  origin: Origin,
): BankMessage {
  const key = messageKey(accountId, origin.messageId);
  const isAwaited = fromOtp && readsOtp;
  const { says, mark, isSigned } = receipt;
  const direction = (cards && directionByCard(cards, card)) ?? receipt.direction;
  const sure = { isDoubtful: isDoubtful && !isAwaited, isClear, isCertain, isSigned };
  const read = { amount, fee, direction, balance, fromOtp, says, mark, ...sure };
  const message = { ...origin, ...read, key, accountId };
  if (!isForeign || !foreign) return message;
  const { currencyId, rials } = foreign;
  return {
    ...message,
    ...{ amount: roundAway(amount * rials), fee: roundAway(fee * rials), balance: null },
    foreign: { currencyId, amount, balance },
  };
}
