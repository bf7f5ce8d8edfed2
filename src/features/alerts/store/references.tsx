// What there is to watch: the records among which an alert chooses, and how they are called.
import { type Atom, atom } from 'jotai';
import type { ReactNode } from 'react';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { alertSourceOf } from '#core/model/alerts/sources.ts';
import { quantityText } from '#core/model/assets/quantity.ts';
import type { HoshdarPicker } from '#core/model/enums.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isReceivable, isSettled } from '#core/model/installments/plan.ts';
import { isHomeCurrency } from '#core/model/money.ts';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { assetTypesProvider, priceBoardProvider, steadyPortfolioProvider } from '#core/money/assets.ts';
import { currencyFormatterProvider, currencyListProvider } from '#core/money/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { perKey } from '#core/state/per-key.ts';
import { collections } from '#core/storage/index.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { BankLogo, detectBank } from '#features/accounts/index.ts';
import { currentBudgetsProvider } from '#features/budgets/index.ts';
import { CategoryIconBadge, categoriesByIdProvider } from '#features/categories/index.ts';
import { goalsProvider } from '#features/goals/index.ts';
import { plansProvider } from '#features/installments/index.ts';

export interface Reference {
  readonly id: string;
  readonly title: string;
  readonly detail?: string;
  readonly face?: ReactNode;
  /** Other records that stand for the same thing. */
  readonly otherIds?: readonly string[];
  /** It keeps its name in old alerts, and is not offered for new ones. */
  readonly isOver?: boolean;
}

const iconSize = 32;
const faceOf = (category: TransactionCategory) => <CategoryIconBadge category={category} size={iconSize} />;

/** Undefined while they are being read. */
const references: Readonly<Record<HoshdarPicker, Atom<readonly Reference[] | undefined>>> = {
  none: atom([]),

  daraeiType: atom((get) => {
    const { value, error } = get(priceBoardProvider);
    if (!value && !error) return;
    return get(assetTypesProvider).map(({ id, name, symbol, icon, category }) => ({
      id,
      title: name,
      detail: symbol,
      face: <AssetIcon iconKey={icon} kind={category} size={iconSize} />,
    }));
  }),

  currency: atom((get) => {
    const formatter = get(currencyFormatterProvider);
    return get(currencyListProvider)
      .filter(({ id }) => !isHomeCurrency(id))
      .map(({ id }) => ({ id, title: formatter.nameOf(id) }));
  }),

  daraei: atom((get) => {
    const language = get(localeControllerProvider);
    return get(steadyPortfolioProvider)?.holdings.map(({ type, lots, quantity, decimals }) => {
      const [id = '', ...otherIds] = lots.map(({ purchase }) => purchase.id).reverse();
      return {
        id,
        otherIds,
        title: type.name,
        detail: quantityText(quantity, { unit: type.unit, decimals }, language),
        face: <AssetIcon iconKey={type.icon} kind={type.category} size={iconSize} />,
      };
    });
  }),

  hesabBanki: atom((get) =>
    get(collections['hesab-banki'].listProvider)?.map(({ id, name, bank }) => ({
      id,
      title: name,
      face: <BankLogo bank={detectBank(bank)} size={26} />,
    })),
  ),

  budget: atom((get) => {
    const categories = get(categoriesByIdProvider);
    const { value, error } = get(currentBudgetsProvider);
    return (value ?? (error && []))?.flatMap(({ id, categoryId, isActive }) => {
      const category = categories.get(categoryId ?? '');
      return category ? { id, title: category.name, face: faceOf(category), isOver: !isActive } : [];
    });
  }),

  category: atom((get) =>
    get(collections['transaction-category'].listProvider)
      ?.filter(({ type, isPublic }) => type === 'hazine' && !isPublic)
      .map((category) => ({ id: category.id, title: category.name, face: faceOf(category) })),
  ),

  hadaf: atom((get) =>
    get(goalsProvider)?.map((goal) => ({ id: goal.id, title: goal.onvan, isOver: !isOpenGoal(goal) })),
  ),

  aghsat: atom((get) =>
    get(plansProvider)?.map((plan) => ({
      id: plan.id,
      title: plan.title,
      isOver: isSettled(plan) || isReceivable(plan),
    })),
  ),
};

/** What can be chosen for a new alert; undefined while it is being read, and on a new phone until something came. */
export const offeredReferences = perKey((picker: HoshdarPicker) =>
  atom((get) => {
    const offered = get(references[picker])?.filter(({ isOver }) => !isOver);
    return offered?.length || get(firstFetchProvider) !== 'running' ? offered : undefined;
  }),
);

type Watch = Pick<Hoshdar, 'manba' | 'marjaId'>;

/** Gives what an alert watches; undefined where it stands for itself or is gone. */
export const referenceOfProvider = atom((get) => ({ manba, marjaId }: Watch): Reference | undefined => {
  if (!marjaId) return;
  return get(references[alertSourceOf(manba).picker])?.find(
    ({ id, otherIds }) => id === marjaId || otherIds?.includes(marjaId),
  );
});

/** The household's own things, of which the phone knows all: what is missing here was deleted. */
const known: readonly HoshdarPicker[] = ['hesabBanki', 'category', 'hadaf', 'aghsat'];

/** Whether what an alert watches was deleted since, or is a budget that does not hold in this month. */
export const isWatchedGoneProvider = atom((get) => {
  const isComplete = get(firstFetchProvider) !== 'running';
  const referenceOf = get(referenceOfProvider);
  const { value: budgets } = get(currentBudgetsProvider);
  return ({ manba, marjaId }: Watch): boolean => {
    const { picker } = alertSourceOf(manba);
    if (picker === 'budget') return budgets !== undefined && !budgets.some(({ id }) => id === marjaId);
    return isComplete && known.includes(picker) && !!get(references[picker]) && !referenceOf({ manba, marjaId });
  };
});

/** Gives the name of what an alert watches. */
export const watchedNameProvider = atom((get) => (watch: Watch) => get(referenceOfProvider)(watch)?.title ?? '');
