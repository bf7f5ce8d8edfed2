// What lies above the pages and all sheets, such as a guided tour. Most of the time nothing does.
import { atom, useAtomValue } from 'jotai';
import type { ReactElement } from 'react';
import { appStore } from '#core/state/app-store.ts';

export const topLayerProvider = atom<ReactElement | null>(null);
export const TopLayer = () => useAtomValue(topLayerProvider);

export async function whenTopLayerIsFree(): Promise<void> {
  const store = appStore();
  if (!store.get(topLayerProvider)) return;
  const { promise, resolve } = Promise.withResolvers<void>();
  const stop = store.sub(topLayerProvider, () => store.get(topLayerProvider) ?? resolve());
  await promise;
  stop();
}
