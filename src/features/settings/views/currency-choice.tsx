// The unit in which the person thinks: toman or rial.
import { useAtomValue } from 'jotai';
import { isHomeCurrency } from '#core/model/money.ts';
import { currencyChoicesProvider, currencyFormatterProvider, profileCurrencyProvider } from '#core/money/index.ts';
import { saveCurrency } from '#core/money/own-profile.ts';
import { ApiException } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';

/**
 * Shows the person's currency by name and lets them switch it through an action sheet.
 * CurrencyName subscribes to profileCurrencyProvider and renders again when it changes, while
 * chooseCurrency reads the store once at the moment it is called. A new choice goes to
 * saveCurrency, and a toast then tells how that ended.
 */
export function CurrencyName() {
  const t = useTexts();
  const id = useAtomValue(profileCurrencyProvider);
  // The || also catches an empty name, which ?? would let through as a blank label.
  return useAtomValue(currencyFormatterProvider).nameOf(id) || t('تنظیم نشده', 'Not set', 'غير محدد');
}

export async function chooseCurrency() {
  const store = appStore();
  const present = store.get(profileCurrencyProvider);
  const options = store
    .get(currencyChoicesProvider)
    .filter(({ value }) => isHomeCurrency(value))
    .map(({ value, label }) => ({ key: value, label }));
  // With no home currency among the choices no sheet is opened at all.
  if (options.length === 0) return;
  const chosen = await showActionSheet({
    title: tr('ارز پیش‌فرض', 'Default currency', 'العملة الافتراضية'),
    options,
    present,
  });
  // No choice, or the currency already in force, ends here, so neither a request nor a toast
  // follows.
  if (!chosen || chosen === present) return;
  const saved = await saveCurrency(chosen);
  // A failed save comes back as a value, not as an exception, so it has to be tested before the
  // success toast.
  if (!saved.ok) return showErrorToast(new ApiException(saved.error));
  showToast({
    kind: 'success',
    icon: 'payments',
    title: tr('ارز پیش‌فرض به‌روزرسانی شد', 'Default currency updated', 'تم تحديث العملة الافتراضية'),
  });
}
