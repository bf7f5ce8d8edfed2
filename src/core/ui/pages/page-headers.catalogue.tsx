/*
 * Shows page headers, the page footer and the not-found page with sample data. Each exported
 * example wraps its content in `Screen`, a box of fixed height that scrolls by itself, and those
 * with a header or footer add `Cards` to give it something to scroll. The sticky parts therefore
 * hold to the edge of that box, and the scroll hooks listen to it instead of the window. Only
 * `Pinned` keeps state, for the search text and the chosen month; the other handlers do nothing.
 */
import { type ReactNode, useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { IconActionButton } from '../buttons/icon-label-button.tsx';
import { AppCard } from '../cards/app-card.tsx';
import { SegmentedFilter } from '../fields/segmented-filter.tsx';
import { Icon } from '../icons/icon.tsx';
import type { ToolbarAction } from './header-actions.tsx';
import { HeroHeader } from './hero-header.tsx';
import { PageFooter } from './page-footer.tsx';
import { BelowHeader, NotFoundPage, PageTopBar } from './page-top-bar.tsx';
import { AppPinnedHeaderPage } from './pinned-header-page.tsx';

/**
 * `overflow-y-auto` is what makes this box the one `scrollerOf` finds when it climbs from a
 * header. Without it the header would follow the scrolling of whatever lies further out.
 */
const Screen = ({ children }: { children: ReactNode }) => (
  <div className="relative h-420 overflow-y-auto rounded-16 border border-outline bg-background">{children}</div>
);

const Cards = () => {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-12">
      {[1, 2, 3, 4, 5, 6, 7, 8].map((number) => (
        <AppCard key={number}>
          {t('کارت', 'Card', 'بطاقة')} {number}
        </AppCard>
      ))}
    </div>
  );
};

/**
 * Calls `useTexts`, so it is a hook itself and must run on each render, as it does inside the
 * props below. Two actions exceed the default `maxVisibleActions` of 1 in `PageTopBar`; in
 * `Pinned` the search action joins them and makes three.
 */
const useActions = (): ToolbarAction[] => {
  const t = useTexts();
  return [
    { icon: 'filter_list', label: t('فیلتر', 'Filter', 'تصفية'), onPress: () => {}, highlighted: true },
    { icon: 'help_outline', label: t('راهنما', 'Guide', 'الدليل'), onPress: () => {} },
  ];
};

export const Pinned = () => {
  const t = useTexts();
  // Filled by `onSearchChanged` and shown in the `subHeader`; an empty text falls back to the word
  // for all.
  const [query, setQuery] = useState('');
  // Has to be the key of one of the segments below, here 'last' or 'this'.
  const [month, setMonth] = useState('this');
  return (
    <Screen>
      <AppPinnedHeaderPage
        title={t('اقساط من', 'My installments', 'أقساطي')}
        actions={useActions()}
        searchHint={t('جست‌وجو', 'Search', 'بحث')}
        onSearchChanged={setQuery}
        filterLabels={[t('باز', 'Open', 'مفتوح'), t('این ماه', 'This month', 'هذا الشهر'), t('وام', 'Loan', 'قرض')]}
        onClearFilters={() => {}}
        subHeader={<p className="text-caption text-text-muted">{query || t('همه', 'All', 'الكل')}</p>}
      >
        <BelowHeader>
          <SegmentedFilter
            label={t('ماه', 'Month', 'الشهر')}
            segments={[
              { key: 'last', label: t('تیر', 'June', 'يونيو') },
              { key: 'this', label: t('مرداد', 'July', 'يوليو') },
            ]}
            selectedKey={month}
            onChanged={setMonth}
          />
        </BelowHeader>
        <Cards />
      </AppPinnedHeaderPage>
    </Screen>
  );
};

/**
 * The bar is not `padded` here, so the `px-16` around it gives the side space, and its fading
 * ground reaches 16 outwards on both sides to cover that space again.
 */
export const TopBar = () => {
  const t = useTexts();
  const long = t(
    'گزارش هزینه‌های خانه و خانواده در یک سال گذشته به تفکیک ماه',
    'Household and family expenses of the past year by month',
    'مصروفات المنزل والعائلة خلال العام الماضي حسب الشهر',
  );
  return (
    <Screen>
      <div className="px-16">
        <PageTopBar title={long} actions={useActions()} />
        <Cards />
      </div>
    </Screen>
  );
};

/**
 * `HeroHeader` brings its own side space, so it stands in `Screen` without padding and only the
 * cards get some. Because it returns a fragment, its sticky line is a direct child of the
 * scrolling box and can stay for the whole length of the page.
 */
export const Hero = () => {
  const t = useTexts();
  return (
    <Screen>
      <HeroHeader
        accent="#2e90fa"
        title={t('حساب بانکی', 'Bank account', 'حساب مصرفي')}
        actions={
          <IconActionButton color="currentColor" icon="edit" label={t('ویرایش', 'Edit', 'تعديل')} onPress={() => {}} />
        }
        overlap={
          <span className="flex items-center gap-8 text-body">
            <Icon name="savings" size={20} /> {t('پس‌انداز این ماه', 'Saved this month', 'ادخار هذا الشهر')}
          </span>
        }
      >
        <p className="pt-12 text-display">{t('۱۲٬۵۰۰٬۰۰۰', '12,500,000', '١٢٬٥٠٠٬٠٠٠')}</p>
      </HeroHeader>
      <div className="p-16">
        <Cards />
      </div>
    </Screen>
  );
};

/**
 * No padding at the bottom, since `PageFooter` brings its own. Its negative side margins cancel
 * the 16 given here, so outside a flow its ground reaches both edges. It shares its parent with
 * the cards, which lets it stick while they scroll.
 */
export const Footer = () => {
  const t = useTexts();
  return (
    <Screen>
      <div className="p-16 pb-0">
        <Cards />
        <PageFooter>
          <AppButton fullWidth label={t('تأیید', 'Confirm', 'تأكيد')} onPress={() => {}} />
        </PageFooter>
      </div>
    </Screen>
  );
};

/**
 * With `loading` left undefined this is the form for an unknown page, without the message about a
 * deleted record.
 */
export const NotFound = () => (
  <Screen>
    <NotFoundPage />
  </Screen>
);
export const Loading = () => (
  <Screen>
    <NotFoundPage loading />
  </Screen>
);
