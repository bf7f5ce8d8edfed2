// What a person decided about messages that are about to be recorded together.
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { defaultCategoryFor } from '#core/model/misc-category.ts';
import { inSlices } from '#core/platform/in-slices.ts';
import { smsTransferWindowProvider } from '#core/state/choices.ts';
import { categoriesProvider } from '#features/categories/index.ts';
import { askOnceForEachTitle } from '#features/transactions/index.ts';
import type { BankMessage, Direction } from '../../logic/message.ts';
import { repeatedKeys } from '../../logic/repeated.ts';
import { findTransfers } from '../../logic/transfers.ts';
import { categoryOfMessage } from '../../store/record.ts';

/** Things that are ticked, by their keys; at first none, or all. */
export function useTicks(areAllAtFirst = false) {
  const [flipped, setFlipped] = useState<ReadonlySet<string>>(new Set());
  return {
    has: (key: string) => flipped.has(key) !== areAllAtFirst,
    flip: (keys: readonly string[]) =>
      setFlipped((held) => new Set([...held, ...keys].filter((key) => !(held.has(key) && keys.includes(key))))),
  };
}
export type Ticks = ReturnType<typeof useTicks>;

/** @param fromInbox they were found, not pasted: only what can be nothing but a receipt is ticked at first */
export function useReview(messages: readonly BankMessage[], fromInbox: boolean) {
  const changed = useTicks();
  const isSure = ({ isDoubtful, isCertain, isWritten = false }: BankMessage) =>
    !isWritten && (fromInbox ? isCertain : !isDoubtful);
  const isSelected = (message: BankMessage) => changed.has(message.key) !== isSure(message);
  const separate = useTicks();
  const transferWindow = useAtomValue(smsTransferWindowProvider);
  const categories = useAtomValue(categoriesProvider);
  const [usual, setUsual] = useState<Partial<Record<Direction, string>>>({});
  const { sure, choose, allSure } = useSureCategories(messages);

  const transfers = findTransfers(messages, transferWindow).filter(({ key }) => !separate.has(key));
  const repeated = repeatedKeys(messages);
  const inTransfers = new Set(transfers.flatMap(({ withdrawal, deposit }) => [withdrawal.key, deposit.key]));
  const shown = messages.filter(({ key }) => !repeated.has(key) && !inTransfers.has(key));
  const usualOf = (direction: Direction) => usual[direction] ?? defaultCategoryFor(categories, direction)?.id ?? null;
  return {
    transfers,
    separate,
    /** Without those that say again what another one says, and those in a transfer. */
    shown,
    /** What the balances of an account follow from. */
    counted: messages.filter((message) => !repeated.has(message.key) && (message.isWritten || isSure(message))),
    selected: shown.filter(isSelected),
    isSelected,
    /** Nobody has ticked them, and the app is not sure enough to do it. */
    unsure: shown.filter((message) => fromInbox && !isSure(message) && !isSelected(message)),
    select: (chosen: readonly BankMessage[], wanted: boolean) =>
      changed.flip(chosen.filter((message) => isSelected(message) !== wanted).map(({ key }) => key)),
    usualOf,
    setUsual: (direction: Direction, categoryId: string) => setUsual({ ...usual, [direction]: categoryId }),
    categoryOf: ({ key, direction }: BankMessage) => sure.get(key) ?? usualOf(direction),
    /** The same for what is recorded now: nobody has to wait until each message has its category on the screen. */
    finalCategories: async () => {
      const known = await allSure();
      return ({ key, direction }: BankMessage) => known.get(key) ?? usualOf(direction);
    },
    hasSureCategory: ({ key }: BankMessage) => sure.has(key),
    choose,
  };
}
export type Review = ReturnType<typeof useReview>;

/** In ms. Who records at once does not wait for a server that is slow to answer. */
const longestWait = 3000;

/** Categories of which the household's past, or the server, is sure. */
function useSureCategories(messages: readonly BankMessage[]) {
  const [sure, setSure] = useState<ReadonlyMap<string, string>>(new Map());
  const latest = useRef(sure);
  const found = useRef(new Map<string, Promise<void>>());
  const [askServer] = useState(askOnceForEachTitle);
  const choose = (key: string, categoryId: string) => {
    latest.current = new Map(latest.current).set(key, categoryId);
    setSure(latest.current);
  };
  const find = async (message: BankMessage) => {
    const { categoryId, isSure } = await categoryOfMessage(message, askServer);
    if (isSure && categoryId && !latest.current.has(message.key)) choose(message.key, categoryId);
  };
  const findAll = async (wanted: readonly BankMessage[], isWanted = () => true) => {
    const { current } = found;
    await inSlices(wanted, (message) => current.has(message.key) || current.set(message.key, find(message)), isWanted);
    await Promise.all(current.values());
  };
  const begin = useEffectEvent(findAll);
  useEffect(() => {
    let isWanted = true;
    void begin(messages, () => isWanted);
    return () => {
      isWanted = false;
    };
  }, [messages]);
  return {
    sure,
    choose,
    /** Gives them when all messages were looked at. */
    allSure: async () => {
      await Promise.race([findAll(messages), new Promise((go) => setTimeout(go, longestWait))]);
      return latest.current;
    },
  };
}
