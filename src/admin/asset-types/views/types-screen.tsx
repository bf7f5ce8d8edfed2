// Every type of asset, found by name, kind and how its price comes.
import { usePage } from '#core/navigation/index.ts';
import { RecordsPage } from '../../common/index.ts';
import { showTypeActions } from './type-actions.tsx';
import { TypeCounts } from './type-counts.tsx';
import { typeFilters } from './type-filters.ts';
import { assetTypes } from './types.tsx';

/**
 * The page's extra 'needsReview' opens the list with that filter on, and any other extra leaves
 * the opening choice undefined. The header is handed the list's own filters, so its chip and the
 * switch among the filters work on the same choice.
 */
export const TypesScreen = () => (
  <RecordsPage
    chosen={usePage().extra === 'needsReview' ? { needsReview: 'on' } : undefined}
    filters={typeFilters}
    header={(_list, filters) => <TypeCounts {...filters} />}
    onPress={(type) => void showTypeActions(type)}
    query={{ sort: '-lastFetchedAt' }}
    records={assetTypes}
    search={{
      fields: 'name,code,unit,fetcherProvider,symbol',
      hint: ['جست‌وجوی نام، نماد یا منبع…', 'Search name, symbol or provider…', 'ابحث بالاسم أو الرمز أو المصدر…'],
    }}
  />
);
