// For developers: the design system's main widgets on a real phone, in the language and the theme that are set there.
import { useAtom } from 'jotai';
import { useState } from 'react';
import { formatNumber } from '#core/model/format.ts';
import { themeControllerProvider } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { OtpCodeField } from '#core/ui/fields/otp-code-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeActionRow } from '#core/ui/lists/swipe-action-row.tsx';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { Section } from './developer-section.tsx';

/**
 * Handler for the samples that are there just to be seen or pressed: what they report is dropped,
 * so no state of this page changes.
 */
const nothing = () => {};

/**
 * The page itself holds the state of the tabs, the switch and the two text samples, and each of
 * them gets its value back through props. That state starts afresh whenever the page is mounted
 * again. The theme is the exception, because it lives in an atom outside this page.
 */
export function GalleryPage() {
  // This is the app's own theme atom, not a copy for the gallery, so a switch made here still
  // holds after the page is left.
  const [theme, setTheme] = useAtom(themeControllerProvider);
  // Has to be the key of one of the segments below; 'a' is the first of them.
  const [tab, setTab] = useState('a');
  const [isOn, setOn] = useState(true);
  // The amount is kept as text, in plain digits without separators, and goes back to the field in
  // the form in which the field reported it.
  const [amount, setAmount] = useState('125000');
  const [name, setName] = useState('');
  // Whatever the atom holds other than 'dark' counts as light here, so from such a value the first
  // press leads to 'dark'.
  const isDark = theme === 'dark';
  // The page does nothing with the choice: edit and delete stand here to show a primary and a
  // danger row side by side.
  const openMenu = () =>
    showActionSheet({
      title: 'عملیات',
      options: [
        { key: 'edit', label: 'ویرایش', icon: 'edit', tone: 'primary' },
        { key: 'delete', label: 'حذف', icon: 'delete', tone: 'danger' },
      ],
    });
  // The sample texts are fixed strings that do not pass through tr, so they stay as they are when
  // the language changes.
  return (
    <div className="px-16 pb-safe-24">
      <PageTopBar
        title="UI Gallery"
        showBack
        actions={[
          {
            icon: isDark ? 'light_mode' : 'dark_mode',
            label: isDark ? 'Light' : 'Dark',
            // Icon and label name the theme that a press leads to, not the present one: in the
            // dark theme the button shows 'light_mode' and sets 'light'. All three must turn on
            // the same isDark.
            onPress: () => setTheme(isDark ? 'light' : 'dark'),
          },
        ]}
      />
      <Section title="Buttons">
        <div className="flex flex-wrap gap-8">
          <AppButton label="Primary" onPress={nothing} />
          <AppButton label="Outline" onPress={nothing} variant="outline" />
          <AppButton label="Danger" onPress={nothing} variant="danger" />
          <AppButton label="Loading" loading onPress={nothing} size="md" />
        </div>
      </Section>
      <Section title="Badges">
        <div className="flex flex-wrap gap-8">
          <StatusChip label="پرداخت‌شده" variant="success" />
          <StatusChip label="معوق" variant="danger" />
          <StatusChip label="طلایی" variant="gold" />
        </div>
      </Section>
      <Section title="Card">
        <AppCard onPress={nothing}>
          <span className="flex items-center gap-12">
            <Icon name="account_balance_wallet" />
            <span className="grow">کارت قابل کلیک</span>
            <bdi>{formatNumber(1_250_000)} ﷼</bdi>
          </span>
        </AppCard>
      </Section>
      <Section title="Tabs">
        <SegmentedFilter
          onChanged={setTab}
          segments={[
            { key: 'a', label: 'همه' },
            { key: 'b', label: 'درآمد', count: 3 },
            { key: 'c', label: 'هزینه' },
          ]}
          selectedKey={tab}
        />
      </Section>
      <Section title="Input">
        <AppTextField appearance="outline" hint="نام خود را وارد کنید" label="نام" onChanged={setName} value={name} />
      </Section>
      <Section title="Amount">
        <AmountField label="مبلغ" onChanged={setAmount} tone="expense" value={amount} />
      </Section>
      <Section title="OTP">
        <OtpCodeField length={5} onChanged={nothing} />
      </Section>
      <Section title="Toggle">
        <SwitchRow onChanged={setOn} subtitle="دریافت اعلان تراکنش" title="اعلان‌ها" value={isOn} />
      </Section>
      <Section title="Action sheet">
        <AppButton label="باز کردن منو" onPress={openMenu} variant="tertiary" />
      </Section>
      <Section title="Swipe row + states">
        <SwipeActionRow actions={[{ key: 'del', label: 'حذف', icon: 'delete', color: 'danger' }]} onAction={nothing}>
          <AppCard>برای حذف بکشید</AppCard>
        </SwipeActionRow>
        <ErrorStateView kind="network" />
      </Section>
    </div>
  );
}
