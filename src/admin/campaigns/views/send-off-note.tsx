// Says that nothing goes out, where that is known; while nobody can say, it says nothing.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { Note } from '../../common/index.ts';
import { settingsProvider } from '../store/campaigns.ts';

export function SendOffNote() {
  const t = useTexts();
  const { value } = useAtomValue(settingsProvider);
  if (value?.enabled !== false) return null;
  return (
    <div className="pb-12">
      <Note
        icon="pause_circle"
        title={t(
          'ارسال خاموش است؛ هیچ پیامی فرستاده نمی‌شود.',
          'Sending is off; no message goes out.',
          'الإرسال متوقف؛ لا تُرسل أي رسالة.',
        )}
        tone="info"
      />
    </div>
  );
}
