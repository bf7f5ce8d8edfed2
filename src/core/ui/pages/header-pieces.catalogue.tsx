/*
 * Puts the pieces of a page header on show: filter chips, toolbar actions, top bars and a tour
 * target. The samples share a handler that does nothing, except that the amounts action flips its
 * own state and the search button animates the target it finds.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { HeaderActions, type ToolbarAction } from './header-actions.tsx';
import { HeaderFilterChips } from './header-filter-chips.tsx';
import { PageTopBar } from './page-top-bar.tsx';
import { findTourTarget, TourTarget } from './tour-target.tsx';

const press = () => {};

export const Filters = () => {
  const t = useTexts();
  // Five labels where two are shown by name: the full strip adds a count of 3, while the one cut
  // to two has none.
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
  // Also highlights the filter action. With one visible icon that action is hidden, so the "more"
  // button takes on its highlight.
  const [hidden, setHidden] = useState(false);
  const actions: readonly ToolbarAction[] = [
    {
      icon: hidden ? 'visibility' : 'visibility_off',
      label: hidden
        ? t('نمایش مبلغ', 'Show amounts', 'إظهار المبالغ')
        : t('پنهان کردن', 'Hide amounts', 'إخفاء المبالغ'),
      onPress: () => setHidden(!hidden),
    },
    { icon: 'filter_list', label: t('فیلتر', 'Filter', 'تصفية'), onPress: press, highlighted: hidden },
    { icon: 'help_outline', label: t('راهنما', 'Guide', 'الدليل'), onPress: press },
  ];
  // By default one icon is shown and two actions go behind "more"; with 3 nothing is left to hide
  // and that button is not drawn.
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
  // One element placed in three bars; React mounts a separate button for each.
  const switcher = <AppButton label={t('ماه', 'Month', 'شهر')} onPress={press} size="xs" variant="light" />;
  return (
    <div className="flex flex-col">
      <PageTopBar showBack={false} title={t('ابزارها', 'Tools', 'الأدوات')} trailing={switcher} />
      <PageTopBar leading={<span className="me-8">{switcher}</span>} title={t('ابزارها', 'Tools', 'الأدوات')} />
      <PageTopBar showBack={false} trailing={switcher} />
    </div>
  );
};

/** The guided tour points at whatever carries its key. */
export const Tour = () => {
  const t = useTexts();
  // The key has to equal the stepKey below. The empty last keyframe lets the target shrink from
  // 1.1 back to its own scale within 600 ms.
  const find = () => findTourTarget('budget.form.save')?.animate([{ scale: 1.1 }, {}], 600);
  return (
    <div className="flex gap-10">
      <TourTarget stepKey="budget.form.save">
        <AppButton label={t('ذخیره', 'Save', 'حفظ')} onPress={press} />
      </TourTarget>
      <AppButton label={t('کجاست؟', 'Where is it?', 'أين هو؟')} onPress={find} variant="light" />
    </div>
  );
};
