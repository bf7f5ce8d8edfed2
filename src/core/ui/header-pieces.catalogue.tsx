/*
 * Draws samples of the pieces that stand at the top of a page, so that their variants can be
 * looked at side by side. The exported components take no props and bring their own labels, mostly
 * in three languages through `useTexts`. Where a sample has to react, as with hidden amounts, the
 * chosen tab or the scrolled list, its state lives in that component and is gone when it unmounts.
 * The other presses mostly end in one shared empty handler.
 */
import { type ReactNode, useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from './app-button.tsx';
import { AppCard } from './app-card.tsx';
import { CollapseOnScroll } from './collapse-on-scroll.tsx';
import { HeaderActions, type ToolbarAction } from './header-actions.tsx';
import { HeroHeader, LiftedPanel } from './hero-header.tsx';
import { HeaderFilterChips } from './page-header-bar.tsx';
import { PageTopBar } from './page-top-bar.tsx';
import { useScrolled } from './scrolled.ts';
import { SegmentedFilter } from './segmented-filter.tsx';
import { findTourTarget, TourTarget } from './tour-target.tsx';

const press = () => {};

export const Filters = () => {
  const t = useTexts();
  // The first row of chips takes two of these and has no `onClear`; the second takes all five and
  // has one.
  const labels = [t('باز', 'Open', 'مفتوح'), t('وام', 'Loan', 'قرض'), '۱۴۰۴', '۱۴۰۳', '۱۴۰۲'];
  return (
    <div className="flex flex-col gap-12">
      <HeaderFilterChips labels={labels.slice(0, 2)} />
      <HeaderFilterChips labels={labels} onClear={press} />
    </div>
  );
};

export const Actions = () => {
  const t = useTexts();
  const [hidden, setHidden] = useState(false);
  // `hidden` drives two of the three actions: the first swaps its icon and label, the second is
  // highlighted while it is true.
  const actions: readonly ToolbarAction[] = [
    {
      icon: hidden ? 'visibility' : 'visibility_off',
      label: hidden
        ? t('نمایش مبلغ', 'Show amounts', 'إظهار المبالغ')
        : t('پنهان کردن', 'Hide amounts', 'إخفاء المبالغ'),
      onPress: () => setHidden(!hidden),
    },
    { icon: 'filter_alt', label: t('فیلتر', 'Filter', 'تصفية'), onPress: press, highlighted: hidden },
    { icon: 'help_outline', label: t('راهنما', 'Guide', 'الدليل'), onPress: press },
  ];
  // Both rows get the same list and so the same state: a press on the eye in one changes the other
  // too. Only the second sets `maxVisible`, to as many as there are actions.
  return (
    <div className="flex flex-wrap justify-between">
      <HeaderActions actions={actions} />
      <HeaderActions actions={actions} maxVisible={3} />
    </div>
  );
};

/** The bar without a way back: with a badge, with something of its own in front, and with neither title nor back. */
export const TopBars = () => {
  const t = useTexts();
  // One element serves all three bars. It is only a description, so React mounts a separate button
  // in each place.
  const switcher = <AppButton label={t('ماه', 'Month', 'شهر')} onPress={press} size="xs" variant="light" />;
  return (
    <div className="flex flex-col">
      <PageTopBar showBack={false} title={t('ابزارها', 'Tools', 'الأدوات')} trailing={switcher} />
      <PageTopBar leading={<span className="me-8">{switcher}</span>} title={t('ابزارها', 'Tools', 'الأدوات')} />
      <PageTopBar showBack={false} trailing={switcher} />
    </div>
  );
};

export const Vivid = () => {
  const t = useTexts();
  // Without `accent` the header falls back to the primary colour, and `vivid` picks
  // `glowGradient`. No `onBack` is given either, so the arrow here really calls `goBack`. The
  // panel is a sibling instead of the header's `overlap`, so it lies below the header and not
  // across its edge.
  return (
    <div className="flex flex-col gap-16">
      <HeroHeader vivid>
        <p className="text-title">{t('کارنامه', 'Report card', 'بطاقة الأداء')}</p>
      </HeroHeader>
      <LiftedPanel>{t('شناور', 'Lifted', 'مرفوع')}</LiftedPanel>
    </div>
  );
};

/**
 * The number is the React key as well, so the six have to differ.
 */
const Lines = ({ children }: { children: ReactNode }) => (
  <div className="flex flex-col gap-12 py-12">
    {['۱', '۲', '۳', '۴', '۵', '۶'].map((number) => (
      <AppCard key={number} onPress={press}>
        {children} {number}
      </AppCard>
    ))}
  </div>
);

/** The tabs make room while the list below them is scrolled. */
export const FoldingTabs = () => {
  const t = useTexts();
  // `watch` goes on the content inside the scrolling box, and `isScrolled` comes back to fold the
  // tabs.
  const [watch, isScrolled] = useScrolled();
  const [tab, setTab] = useState('all');
  // The fixed height makes the inner box scroll instead of the page. The tabs stay outside that
  // box, otherwise they would scroll away with the cards.
  return (
    <div className="flex h-320 flex-col">
      <CollapseOnScroll collapsed={isScrolled}>
        <SegmentedFilter
          onChanged={setTab}
          segments={[
            { key: 'all', label: t('همه', 'All', 'الكل') },
            { key: 'open', label: t('باز', 'Open', 'مفتوح') },
          ]}
          selectedKey={tab}
        />
      </CollapseOnScroll>
      <div className="min-h-0 grow overflow-y-auto">
        <div ref={watch}>
          <Lines>{t('کارت', 'Card', 'بطاقة')}</Lines>
        </div>
      </div>
    </div>
  );
};

/** The guided tour points at whatever carries its key. */
export const Tour = () => {
  const t = useTexts();
  // Looked up at the press, when the target is mounted; if none is found, nothing happens. The
  // empty last keyframe stands for the element's own scale, so it shrinks back from 1.1 within 600
  // ms and keeps no style. The key must equal the `stepKey` below.
  const find = () => findTourTarget('sample.save')?.animate([{ scale: 1.1 }, {}], 600);
  return (
    <div className="flex gap-10">
      <TourTarget stepKey="sample.save">
        <AppButton label={t('ذخیره', 'Save', 'حفظ')} onPress={press} />
      </TourTarget>
      <AppButton label={t('کجاست؟', 'Where is it?', 'أين هو؟')} onPress={find} variant="light" />
    </div>
  );
};
