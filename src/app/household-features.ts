// All features behind the sign-in page, and the work of the app itself that belongs to none of them.
import type { AppEffect, Feature } from '#core/navigation/index.ts';
import { noteFeatures } from '#core/navigation/registered-features.ts';
import { todayProvider } from '#core/state/today.ts';
import { tellBackOnline } from './back-online.ts';
import * as features from './feature-list.ts';
import { keepFirstSight } from './keep-first-sight.ts';
import { keepInSync } from './keep-in-sync.ts';
import { keepStaffTexts } from './keep-staff-texts.ts';
import { tellStoreNews } from './store-news.ts';

/** So that whoever asks without showing anything is told the right day too. */
const keepToday: AppEffect = (store) => store.sub(todayProvider, () => {});

const shell: Feature = {
  effects: [noteFeatures, keepToday, keepInSync, keepStaffTexts, keepFirstSight, tellBackOnline, tellStoreNews],
};

export const householdFeatures: readonly Feature[] = [shell, ...Object.values(features)];
