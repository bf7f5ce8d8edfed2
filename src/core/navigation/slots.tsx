// Places on the pages of one feature that others fill, so that the page need not know who has something to say there.
import { useAtomValue } from 'jotai';
import { type ComponentType, Suspense } from 'react';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { areFeaturesHereProvider, registeredFeatures } from './registered-features.ts';

/** One number that a person may keep an eye on. */
export interface WatchedItem {
  /** As "hesab_mojodi". */
  readonly source: string;
  /** Of the record that is watched. Where several stand for the same thing, the first one is named by new alerts. */
  readonly ids?: readonly string[];
}

/** Each place with what it tells whoever fills it. */
export interface Slots {
  /** A button beside a number that can be watched. */
  watchedNumber: WatchedItem & {
    /** Of the ink, where it stands among the buttons of a coloured page header. */
    readonly heroColor?: string;
  };
  /** Under the accounts on home. */
  accountsOnHome: object;
  /** On home, while nobody can tell what a day may cost. */
  unknownDay: object;
  /** Over the cards of home, at its foot. */
  homeFoot: object;
  /** On the page of an account: first what its bank wrote, then what moved it. */
  accountMessages: { readonly account: HesabBanki };
  accountTransactions: { readonly account: HesabBanki };
  /** Before the messages of the banks; without an account those of all. */
  bankMessages: { readonly accountId?: string };
  /** At the head of the form of a transaction that was recorded before. */
  recordedTransaction: { readonly transaction: Transaction };
  /** A transaction as every list shows it. */
  transactionRow: {
    readonly transaction: Transaction;
    readonly categoriesById: ReadonlyMap<string, TransactionCategory>;
    readonly onPress: () => void;
    readonly selected?: boolean;
  };
}

export type SlotFillers = { readonly [Name in keyof Slots]?: ComponentType<Slots[Name]> };

/** All that the features have to show here; nothing until their code has arrived. */
export function Slot<Name extends keyof Slots>({ name, ...told }: { name: Name } & Slots[Name]) {
  const features = useAtomValue(areFeaturesHereProvider) ? registeredFeatures() : [];
  const fillers = features.flatMap(({ slots }) => slots?.[name] ?? []) as readonly ComponentType<object>[];
  return fillers.map((Filler, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the features of a run never change
    <Suspense key={index}>
      <Filler {...told} />
    </Suspense>
  ));
}
