/*
 * Shows the alert thresholds in force and lets those with the permission edit them, together with
 * how many days each log is kept. SettingsCard lists the names that watched() gives for the loaded
 * settings and opens SettingsForm in a sheet with those same settings. The form edits a flat
 * record made by typedOf, in which thresholds and days of keeping lie side by side under their
 * field names. On saving, settingsFrom joins the loaded settings and the typed values into what is
 * sent.
 */
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatNumber } from '#core/model/format.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { FactList } from '#core/ui/cards/fact-list.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToastInTurn } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { NumberField, ReportView } from '../../../common/index.ts';
import { logTitle } from '../../logic/kinds.ts';
import type { Settings } from '../../logic/reports.ts';
import { daysField, isSavable, isTooShort, settingsFrom, thresholds, typedOf, watched } from '../../logic/settings.ts';
import { settingsProvider } from '../../store/reports.ts';
import { saveSettings } from '../../store/server.ts';
import { useWriting } from '../writing.ts';

export function SettingsCard() {
  const { t, language } = useWriting();
  // Editing hangs on the same permission as purging logs, as a shorter time of keeping also
  // decides which logs stay. Without it the values can still be read.
  const mayChange = useAtomValue(permissionSetProvider).allows('monitor_purge_logs');
  const title = t('هشدار و نگهداری', 'Alerts and keeping', 'التنبيه والحفظ');
  // The list leans on watched() naming only settings that hold a number, since the value is
  // asserted to be present before it is formatted.
  return (
    <TitledCard
      accentIcon
      icon="tune"
      subtitle={t('از کجا هشدار داده می‌شود', 'From where on there is an alert', 'متى يصدر التنبيه')}
      title={title}
    >
      <ReportView report={settingsProvider} title={title}>
        {(settings) => (
          <>
            <FactList
              rows={watched(settings).map((name) => [
                t(...thresholds[name]),
                formatNumber(settings[name]!, { decimals: 3, language }),
              ])}
            />
            {mayChange && (
              <div className="pt-12">
                <AppButton
                  fullWidth
                  icon="edit"
                  label={t('ویرایش تنظیمات', 'Edit settings', 'تعديل الإعدادات')}
                  onPress={() => void showAppSheet(() => <SettingsForm loaded={settings} />)}
                  variant="outline"
                />
              </div>
            )}
          </>
        )}
      </ReportView>
    </TitledCard>
  );
}

/**
 * The loaded settings stay fixed while the form is open: they decide which fields appear and serve
 * as the base when saving.
 */
function SettingsForm({ loaded }: { loaded: Settings }) {
  const { t } = useWriting();
  // Passed as a function so that typedOf runs for the first render only; later renders keep what
  // was typed.
  const [typed, setTyped] = useState(() => typedOf(loaded));
  // Makes a setter for one field. It copies the whole record, so the other fields keep their
  // values; null stands for a field without a number.
  const set = (name: string) => (value: number | null) => setTyped({ ...typed, [name]: value });
  // While a value cannot be saved, missing holds a phrase that names what is lacking; otherwise
  // its entry is false. The signal is passed through to saveSettings, so the request can be
  // aborted from outside.
  return (
    <FormSheet
      missing={[!isSavable(typed) && t('عددی که درست باشد', 'a number that is right', 'رقم صحيح')]}
      // The alert that a new threshold raises is told in the same moment.
      onSaved={() => showToastInTurn({ kind: 'success', title: t('ذخیره شد', 'Saved', 'تم الحفظ') })}
      save={async (signal) => dataOrThrow(await saveSettings(settingsFrom(loaded, typed), signal))}
      title={t('هشدار و نگهداری', 'Alerts and keeping', 'التنبيه والحفظ')}
    >
      <PartHeading>{t('آستانه‌های هشدار', 'Thresholds', 'حدود التنبيه')}</PartHeading>
      {watched(loaded).map((name) => (
        <NumberField
          decimal
          key={name}
          label={t(...thresholds[name])}
          onChanged={set(name)}
          value={typed[name] ?? null}
        />
      ))}
      <PartHeading>{t('نگهداری گزارش‌ها (روز)', 'Keep logs (days)', 'الاحتفاظ بالسجلات (أيام)')}</PartHeading>
      {loaded.retention.map(({ table, defaultDays }) => {
        // The key under which this table's days lie in the typed record. Reading, checking and
        // setting must all use it, while the label comes from the table name itself. The default
        // is shown as a hint and is not filled in for an empty field.
        const name = daysField(table);
        return (
          <NumberField
            errorText={isTooShort(typed[name]) ? t('دست‌کم ۱ روز', 'At least 1 day', 'يوم واحد على الأقل') : undefined}
            helperText={t(`پیش‌فرض: ${defaultDays}`, `Default: ${defaultDays}`, `الافتراضي: ${defaultDays}`)}
            key={table}
            label={t(...logTitle(table))}
            onChanged={set(name)}
            value={typed[name] ?? null}
          />
        );
      })}
    </FormSheet>
  );
}
