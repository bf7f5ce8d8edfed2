// The cards on home, and how the person changes them.
import { atom } from 'jotai';
import { selectAtom } from 'jotai/utils';
import { permissionSetProvider } from '#core/auth/index.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { equal } from '#core/model/equal.ts';
import type { Doc } from '#core/model/record.ts';
import type { PlacedCard } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { whenRead } from '#core/storage/index.ts';
import { showFailureToast, showToast } from '#core/ui/messages/toast.tsx';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import { cardsOf, isHiddenWhileEmpty, type Situation, spelledOut, withChange } from '../logic/arrangement.ts';
import { type HomeLayout, usualLayout } from '../logic/layout.ts';
import { allKindsProvider, firstKinds, kindsProvider } from './kinds.ts';
import { homeLayout } from './layout.ts';
import { isDataKnownProvider, setupStageProvider } from './setup.ts';

const hasAccountsProvider = atom((get) => get(bankAccountsProvider).length > 0);

export const situationProvider = atom((get): Situation => {
  const permissions = get(permissionSetProvider);
  return {
    kinds: get(allKindsProvider) ?? firstKinds,
    stage: get(setupStageProvider),
    allows: (code) => !permissions.loaded || permissions.allows(code),
    hasAccounts: get(hasAccountsProvider),
  };
});

/** Before that nothing may be changed: it would be an edit of a guess. */
export const isLayoutKnownProvider = atom(
  (get) => get(homeLayout.provider).value !== undefined && get(allKindsProvider) !== undefined,
);

/** All that the person has, also what hides while it is empty. */
export const arrangedCardsProvider = atom((get) =>
  cardsOf(get(homeLayout.provider).value ?? usualLayout, get(situationProvider)),
);

/** Those of them that are out of sight while there is nothing in them. */
export const emptyCardsProvider = atom((get) => {
  const kinds = get(kindsProvider);
  return get(arrangedCardsProvider).filter((card) => {
    const kind = kinds.get(card.key)!;
    return isHiddenWhileEmpty(kind, card) && kind.isEmpty?.(get, card);
  });
});

/** What stood on home last, with the height that each card had: the next start begins with the same picture. */
export interface HomeSight {
  readonly cards: readonly PlacedCard[];
  readonly heights: Readonly<Record<string, number>>;
}
export const homeSightProvider = prefAtom<HomeSight>(
  'home.sight',
  json((value) => value as HomeSight),
  {
    cards: [],
    heights: {},
  },
);

const patience = 4000;
/** A server that neither answers nor refuses must not keep home grey. */
const hasWaitedLongProvider = atom(false);
hasWaitedLongProvider.onMount = (set) => {
  const timer = setTimeout(() => set(true), patience);
  return () => clearTimeout(timer);
};

/** Before anything was recorded the others have nothing to say. */
const firstDayKeys = ['quick_access', 'accounts'];

/** On a new phone nobody knows yet whether this is somebody's first day: the page would be drawn twice. */
const isFirstDayUnclear = atom(
  (get) =>
    get(homeSightProvider).cards.length === 0 &&
    get(firstFetchProvider) === 'running' &&
    !get(isDataKnownProvider) &&
    !get(hasWaitedLongProvider),
);

const shownCards = atom((get): readonly PlacedCard[] | undefined => {
  const { value, error } = get(homeLayout.provider);
  const hasAnswer = value !== undefined || error !== undefined || get(hasWaitedLongProvider);
  if (!get(allKindsProvider) || !hasAnswer) {
    const { cards } = get(homeSightProvider);
    // What was taken away since then does not show up once more.
    const last = value?.isOwn ? value.cards.filter(({ id }) => cards.some((card) => card.id === id)) : cards;
    return last.length > 0 ? last : undefined;
  }
  if (get(isFirstDayUnclear)) return;
  const isFirstDay = get(setupStageProvider) === 'blank';
  const empty = get(emptyCardsProvider);
  return get(arrangedCardsProvider).filter(
    (card) => !empty.includes(card) && (!isFirstDay || firstDayKeys.includes(card.key)),
  );
});

/** Undefined while it is not known yet. */
export const shownCardsProvider = selectAtom(shownCards, (cards) => cards, equal);

/**
 * Changes the layout for all devices of the person. Where this one never learned it, it asks first: an edit of the usual
 * cards would destroy what was arranged on another phone.
 */
export async function changeHome(edit: (layout: HomeLayout) => HomeLayout): Promise<boolean> {
  // Cards of a feature that has not arrived would be taken for unknown ones.
  await whenRead(allKindsProvider);
  const situation = appStore().get(situationProvider);
  const { ok } = await homeLayout.change(edit, (held) => spelledOut(held, situation));
  if (!ok) {
    showToast({
      kind: 'danger',
      title: tr('چیدمان خانه هنوز دریافت نشده', 'Your home layout was not fetched yet', 'لم يُجلب تخطيط الرئيسية بعد'),
      actionLabel: tr('تلاش دوباره', 'Try again', 'إعادة المحاولة'),
      onPress: () => void changeHome(edit),
    });
  }
  return ok;
}

/** Another phone may have taken the card away meanwhile. */
export async function changeCard(id: string, change: Partial<PlacedCard>): Promise<boolean> {
  const store = appStore();
  if (store.get(isLayoutKnownProvider) && !store.get(arrangedCardsProvider).some((card) => card.id === id)) {
    showFailureToast();
    return false;
  }
  return changeHome((layout) => withChange(layout, id, change));
}

export const saveCardSettings = (id: string, config: Doc) => changeCard(id, { config });
