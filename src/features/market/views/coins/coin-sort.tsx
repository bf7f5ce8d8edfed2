// In which order the digital coins stand.
import { useAtom } from 'jotai';
import { PriceBoardSort } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { coinSortProvider } from '../../store/board.ts';

/**
 * The record type demands an entry for each order, so a new value in `PriceBoardSort` does not
 * compile until it has a label and an icon here. The colour is optional and set only for the two
 * orders by gain and loss.
 */
const sorts: Readonly<Record<PriceBoardSort, { label: TextTriple; icon: IconName; color?: string }>> = {
  marketCap: { label: ['ارزش بازار', 'Market cap', 'القيمة السوقية'], icon: 'leaderboard' },
  gainers: {
    label: ['بیشترین رشد', 'Top gainers', 'الأكثر ارتفاعًا'],
    icon: 'trending_up',
    color: colorOf('success'),
  },
  losers: { label: ['بیشترین افت', 'Top losers', 'الأكثر انخفاضًا'], icon: 'trending_down', color: colorOf('danger') },
  alphabetical: { label: ['الفبا', 'A–Z', 'أبجديًا'], icon: 'sort_by_alpha' },
};

/**
 * Lets the person choose the order and keeps the choice in `coinSortProvider`; no sorting happens
 * here. The segments follow the sequence of `PriceBoardSort`, not that of the record above. In
 * each segment `label` must come after the spread, because it replaces the triple of texts with
 * the one in the current language.
 */
export function CoinSort() {
  const t = useTexts();
  const [sort, setSort] = useAtom(coinSortProvider);
  return (
    <SegmentedFilter
      expand={false}
      label={t('ترتیب', 'Order', 'الترتيب')}
      onChanged={setSort}
      segments={PriceBoardSort.map((key) => ({ key, ...sorts[key], label: t(...sorts[key].label) }))}
      selectedKey={sort}
    />
  );
}
