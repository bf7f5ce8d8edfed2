// All campaigns, with how each does, and the switches that hold for all of them.
import { useTexts } from '#core/state/language.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { RecordsPage } from '../../common/index.ts';
import { campaigns, createCampaign, openCampaign } from './campaigns.tsx';
import { SendOffNote } from './send-off-note.tsx';
import { SendSettingsSheet } from './send-settings-sheet.tsx';

/**
 * `SendOffNote` renders nothing unless sending is known to be off, so the header is usually handed
 * over without knowing whether it will show.
 */
export function CampaignsScreen() {
  const t = useTexts();
  return (
    <RecordsPage
      add={{ label: campaigns.form.new, run: () => void createCampaign() }}
      header={() => <SendOffNote />}
      onPress={openCampaign}
      query={{ sort: '-createdAt' }}
      records={campaigns}
      tools={[
        {
          icon: 'tune',
          label: t('تنظیمات ارسال', 'Send settings', 'إعدادات الإرسال'),
          // The promise of the sheet is dropped on purpose: each switch is sent while the sheet is
          // open, so closing it leaves nothing to apply.
          onPress: () => void showAppSheet(() => <SendSettingsSheet />),
        },
      ]}
    />
  );
}
