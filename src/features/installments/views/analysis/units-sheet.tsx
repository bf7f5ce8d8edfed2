// In what debts may be measured, and in what they are at first.

import { useAtomValue } from 'jotai';
import { AghsatValueUnit } from '#core/model/enums/installments.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AppSwitch } from '#core/ui/fields/switch-row.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { withFeature } from '../../logic/page-prefs.ts';
import { unitIcon, unitLabel } from '../../logic/units.ts';
import { changePagePrefs, installmentPagePrefsProvider } from '../../store/page-prefs.ts';
import { pricedUnitsProvider } from '../../store/units.ts';

/**
 * Lets a person choose the units a debt is measured in, and which of them is the default.
 * UnitsSheet makes a UnitRow for each known unit, and each row reads the stored page preferences
 * and writes its change straight back, so there is no draft and nothing to confirm. Opened from
 * the card itself, the sheet also offers to hide that card, which switches off the 'gold' feature,
 * offers an undo and closes the sheet.
 */
export function UnitsSheet({ fromCard }: { fromCard: boolean }) {
  const t = useTexts();
  const close = useCloseSheet();
  const hide = () => {
    hideDebtCard();
    close();
  };
  return (
    <AppSheetFrame title={t('بدهی‌ات را با چه بسنجیم؟', 'Measure your debt in', 'بماذا نقيس دينك؟')}>
      <p className="pb-8 text-body text-text-secondary">
        {t(
          'واحدهایی را که نمی‌خواهی خاموش کن. واحد پیش‌فرض اول نشان داده می‌شود و گزارش هم با همان است.',
          'Turn off the units you don’t want. The default unit is shown first and used in the report too.',
          'أوقف الوحدات التي لا تريدها. تظهر الوحدة الافتراضية أولًا وتُستخدم في التقرير أيضًا.',
        )}
      </p>
      {AghsatValueUnit.map((unit) => (
        <UnitRow key={unit} unit={unit} />
      ))}
      {fromCard && (
        <div className="mt-12 border-t border-divider pt-12">
          <AppButton
            icon="visibility_off"
            label={t('این کارت را نمی‌خواهم', 'I don’t need this card', 'لا أحتاج هذه البطاقة')}
            onPress={hide}
            size="sm"
            variant="outline"
          />
        </div>
      )}
    </AppSheetFrame>
  );
}

/**
 * Rows share no state but the stored preferences, so changing the default in one row also moves
 * the star away from another.
 */
function UnitRow({ unit }: { unit: AghsatValueUnit }) {
  const t = useTexts();
  const { units, defaultUnit } = useAtomValue(installmentPagePrefsProvider);
  // A missing price only adds a note under the name. The unit can still be switched on and made
  // the default, as neither control looks at this.
  const hasPrice = useAtomValue(pricedUnitsProvider).has(unit);
  const isOn = units.includes(unit);
  // The new list is built from the preferences held at the time of the change, not from those last
  // rendered, so quick changes in several rows do not undo each other. A unit switched on joins at
  // the end: with A and B on, switching A off and on again leaves B, A.
  const change = (next: boolean) =>
    void changePagePrefs((held) => ({
      ...held,
      units: next ? [...held.units, unit] : held.units.filter((other) => other !== unit),
    }));
  return (
    <div className="flex flex-wrap items-center justify-end gap-10 py-6">
      <IconTile color={isOn ? undefined : colorOf('iconMuted')} icon={unitIcon(unit)} tone="gold" />
      <div className="whole-words">
        <p className="text-body font-bold">{unitLabel(t, unit)}</p>
        {!hasPrice && (
          <p className="text-caption text-text-secondary">
            {t('الان قیمت ندارد', 'No price right now', 'لا يوجد سعر الآن')}
          </p>
        )}
      </div>
      {isOn &&
        (unit === defaultUnit ? (
          <StatusChip icon="star" label={t('پیش‌فرض', 'Default', 'افتراضي')} variant="gold" />
        ) : (
          <AppButton
            label={t('پیش‌فرض شود', 'Make default', 'اجعلها افتراضية')}
            onPress={() => void changePagePrefs((held) => ({ ...held, defaultUnit: unit }))}
            size="sm"
            variant="light"
          />
        ))}
      <AppSwitch
        label={unitLabel(t, unit)}
        // Something has to be left to measure in.
        onChanged={isOn && units.length === 1 ? undefined : change}
        value={isOn}
      />
    </div>
  );
}

/**
 * A plain function, not a component, so it takes its texts from tr instead of a hook and can be
 * called from a press handler.
 */
function hideDebtCard() {
  // Hiding and undoing are the same change with the opposite value, applied to whatever is held by
  // then. The undo therefore brings back this one feature and keeps other settings changed while
  // the toast was up; restoring a saved copy would lose them.
  const show = (isOn: boolean) => void changePagePrefs((held) => withFeature(held, 'gold', isOn));
  show(false);
  showToast({
    kind: 'success',
    icon: 'visibility_off',
    title: tr('کارت «بدهی به طلا» پنهان شد', 'Debt-in-gold card hidden', 'تم إخفاء بطاقة الدين بالذهب'),
    subtitle: tr(
      'از «سفارشی‌سازی اقساط» برمی‌گردد.',
      'You can bring it back from Customise installments.',
      'يمكنك إعادتها من تخصيص الأقساط.',
    ),
    actionLabel: tr('بازگرداندن', 'Undo', 'تراجع'),
    onPress: () => show(true),
  });
}
