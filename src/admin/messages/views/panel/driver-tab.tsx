// Who carries the messages of the server.
import { useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import { AnswerView } from '#core/live/answer-view.tsx';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { PickerRow } from '#core/ui/lists/picker-row.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { saySaved } from '../../../common/index.ts';
import { chooseDriver, type SmsDriver, smsSettingsProvider } from '../../store/messages.ts';

/**
 * Lists the SMS drivers and lets another one be made the active one. Pressing a row only stores
 * its name in `chosen`; nothing is sent until the button calls `save`, which hands the name to
 * `chooseDriver`. Until a row is pressed, and again after a successful save, `chosen` is undefined
 * and the mark follows `activeDriver` from the settings atom.
 */
export function DriverTab() {
  const t = useTexts();
  const settings = useAtomValue(smsSettingsProvider);
  const renew = useSetAtom(smsSettingsProvider);
  const [chosen, choose] = useState<string>();
  const opId = useAttempt(chosen);
  const saving = useSaving();
  const save = (driver: string) =>
    void saving.save(
      async (signal) => dataOrThrow(await chooseDriver(driver, { opId, signal })),
      () => {
        // Only a successful save clears the choice. After a failure the pressed row stays marked
        // and the button stays enabled, so the same driver can be sent again.
        choose(undefined);
        saySaved();
      },
    );
  return (
    <AnswerView
      notOfferedText={t('درگاهی نیست', 'No drivers', 'لا مزوّدين')}
      onRetry={() => void renew('now')}
      snapshot={settings}
    >
      {({ activeDriver, drivers }) => {
        // With "a" active and "b" pressed, this gives "b" and the button can be used. Pressing "a"
        // again makes `chosen` equal to `activeDriver`, which disables the button.
        const driver = chosen ?? activeDriver;
        return (
          <div className="flex flex-col gap-10">
            {drivers.map((one) => (
              <DriverRow driver={one} isChosen={one.name === driver} key={one.name} onPress={() => choose(one.name)} />
            ))}
            <AppButton
              disabled={!chosen || chosen === activeDriver}
              label={t('ذخیره‌ی درگاه', 'Save driver', 'حفظ المزوّد')}
              loading={saving.busy}
              onPress={() => save(driver)}
            />
          </div>
        );
      }}
    </AnswerView>
  );
}

interface DriverRowProps {
  driver: SmsDriver;
  isChosen: boolean;
  onPress: () => void;
}

/**
 * `inert` takes the row of an unconfigured driver out of clicks and keyboard focus, so `onPress`
 * can't choose it; the fading and the chip show why.
 */
function DriverRow({ driver: { title, configured }, isChosen, onPress }: DriverRowProps) {
  const t = useTexts();
  return (
    <div className={configured ? '' : 'opacity-60'} inert={!configured}>
      <PickerRow
        figure={!configured && <StatusChip label={t('پیکربندی نشده', 'Not configured', 'غير مُهيّأ')} />}
        leading={<IconTile icon="sms" size={36} />}
        onPress={onPress}
        selected={isChosen}
        title={title}
      />
    </div>
  );
}
