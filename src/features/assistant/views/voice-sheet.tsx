// Which voice reads the answers, and whether it does so unasked.
import { useAtom, useAtomValue } from 'jotai';
import { assistantVoicesProvider } from '#core/live/assistant-status.ts';
import { assistantVoicePrefsProvider } from '#core/state/choices.ts';
import { useTexts } from '#core/state/language.ts';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PickerRow } from '#core/ui/lists/picker-row.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { chooseVoice, readingProvider, voiceProvider } from '../store/voice.ts';

/**
 * Opens a sheet for the voice of the answers. There is no save step: a press on a voice goes
 * straight to `chooseVoice`, and the switch writes to the preferences at once. The chosen voice
 * and the reading state come from the same store that the buttons below the answers use, so the
 * sheet follows a reading started elsewhere.
 */
export const showVoices = () => showAppSheet(() => <VoiceSheet />);

function VoiceSheet() {
  const t = useTexts();
  const voices = useAtomValue(assistantVoicesProvider);
  // It can be undefined when there is no voice, and then no row is marked as selected.
  const chosen = useAtomValue(voiceProvider);
  // True for a reading of whichever message, and also before its sound begins, since `isPlaying`
  // is not asked. Only the row of the chosen voice changes its icon for it.
  const isReading = useAtomValue(readingProvider) !== null;
  // The switch writes the whole object back, so it copies `prefs` first; passing `autoPlay` alone
  // would drop the other preferences.
  const [prefs, setPrefs] = useAtom(assistantVoicePrefsProvider);
  return (
    <AppSheetFrame title={t('صدای دستیار', 'Assistant voice', 'صوت المساعد')}>
      <div className="flex flex-col gap-8">
        <span className="text-body-small text-text-muted">{t('صدا', 'Voice', 'الصوت')}</span>
        {voices.map(({ id, label }) => (
          <PickerRow
            key={id}
            leading={
              <Icon
                className="shrink-0 text-primary"
                name={id === chosen && isReading ? 'graphic_eq' : 'volume_up'}
                size={20}
              />
            }
            onPress={() => chooseVoice(id)}
            selected={id === chosen}
            title={label}
          />
        ))}
        <SwitchRow
          onChanged={(autoPlay) => setPrefs({ ...prefs, autoPlay })}
          subtitle={t(
            'هر جواب تازه بدون زدن دکمه خوانده می‌شود.',
            'Every new answer is read without pressing a button.',
            'تُقرأ كل إجابة جديدة دون الضغط على زر.',
          )}
          title={t('خواندن خودکار جواب', 'Read answers automatically', 'قراءة الإجابات تلقائيًا')}
          value={prefs.autoPlay}
        />
      </div>
    </AppSheetFrame>
  );
}
