// What lies above the pages and all sheets, such as a guided tour. Most of the time nothing does.
import { atom, useAtomValue } from 'jotai';
import type { ReactElement } from 'react';

export const topLayerProvider = atom<ReactElement | null>(null);
export const TopLayer = () => useAtomValue(topLayerProvider);
