// What waits in the messages of the banks for each account, as whoever reads them tells it.
import { atom } from 'jotai';
import type { AccountMessages } from '#core/navigation/feature.ts';
import { areFeaturesHereProvider, registeredFeatures } from '#core/navigation/registered-features.ts';

const none: AccountMessages = { waiting: new Map(), unlinked: new Set() };

export const accountMessagesProvider = atom((get): AccountMessages => {
  // They may arrive after home has begun.
  get(areFeaturesHereProvider);
  const source = registeredFeatures().find(({ accountMessages }) => accountMessages)?.accountMessages;
  return source ? get(source) : none;
});
