// What holds for all campaigns at once. Each switch is sent as soon as it is moved.
import { useAtom, useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { AnswerView } from '#core/live/answer-view.tsx';
import type { TextTriple } from '#core/model/language.ts';
import type { CampaignSettings } from '#core/model/records/campaign.ts';
import { useTexts } from '#core/state/language.ts';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { Note } from '../../common/index.ts';
import { type SendSwitch, settingsProvider, turn } from '../store/campaigns.ts';

/**
 * The name does two jobs: it is the field read from the settings for the state of the row, and
 * what `turn` is told to change. It must therefore be a field of `CampaignSettings` as well as a
 * `SendSwitch`. The order here is the order on the screen.
 */
const switches: readonly (readonly [name: SendSwitch, title: TextTriple, meaning: TextTriple])[] = [
  [
    'enabled',
    ['ارسال واقعی (کلید اصلی)', 'Real sending (master switch)', 'الإرسال الفعلي (المفتاح الرئيسي)'],
    [
      'خاموش یعنی نه کسی عضو می‌شود و نه پیامی می‌رود.',
      'Off means nobody joins and nothing is sent.',
      'الإيقاف يعني ألا ينضم أحد ولا يُرسل شيء.',
    ],
  ],
  [
    'smsEnabled',
    ['ارسال پیامک', 'SMS sending', 'إرسال الرسائل النصية'],
    [
      'فقط به کسی که اعلان نمی‌گیرد؛ هزینه دارد.',
      'Only to those push can’t reach; it costs money.',
      'فقط لمن لا يصله الإشعار؛ لها تكلفة.',
    ],
  ],
  [
    'rewardsEnabled',
    ['پاداش وارنوکوین', 'VarnuCoin rewards', 'مكافآت وارنوكوين'],
    [
      'پاداش کمپین با رسیدن به هدف پرداخت می‌شود.',
      'The reward of a campaign is paid when its goal is reached.',
      'تُدفع مكافأة الحملة عند بلوغ الهدف.',
    ],
  ],
];

/**
 * Reads the same `settingsProvider` as the note above the list, so both speak of the same answer.
 * The rows are drawn only from a value that `AnswerView` hands over, which is why `Switches` need
 * not deal with missing settings.
 */
export function SendSettingsSheet() {
  const t = useTexts();
  const [settings, renew] = useAtom(settingsProvider);
  const title = t('تنظیمات ارسال', 'Send settings', 'إعدادات الإرسال');
  return (
    <AppSheetFrame title={title}>
      <AnswerView notOfferedText={title} onRetry={() => void renew('now')} snapshot={settings}>
        {(value) => <Switches settings={value} />}
      </AnswerView>
    </AppSheetFrame>
  );
}

/**
 * Keeps no copy of the switches: each row shows `settings[name]`, so what it displays follows the
 * provider and not the tap.
 */
function Switches({ settings }: { settings: CampaignSettings }) {
  const t = useTexts();
  // Without this permission `onChanged` is left undefined for each row, while the values and
  // explanations can still be read.
  const mayChange = useAtomValue(permissionSetProvider).allows('campaign_update');
  // One flag for all the rows. While one switch is on its way the others are busy too, so two
  // changes don't overlap.
  const [busy, setBusy] = useState(false);
  // Both numbers only fill the sentence at the bottom. With 3 and 5 it says at most one message in
  // 3 days, and no more after 5 without an answer.
  const { frequencyCapDays: days, maxUnanswered: messages } = settings;
  // The error is caught before the next line, so `busy` is released after a failure as well.
  // Without the `catch`, a rejected `turn` would skip `setBusy(false)` and leave all the rows
  // busy.
  const change = async (name: SendSwitch, isOn: boolean) => {
    setBusy(true);
    await turn(name, isOn).catch(showErrorToast);
    setBusy(false);
  };
  return (
    <div className="flex flex-col gap-12">
      {switches.map(([name, title, meaning]) => (
        <SwitchRow
          busy={busy}
          key={name}
          onChanged={mayChange ? (isOn) => void change(name, isOn) : undefined}
          subtitle={t(...meaning)}
          title={t(...title)}
          value={settings[name]}
        />
      ))}
      <Note
        icon="warning_amber"
        title={t(
          'با روشن شدن کلید اصلی، پیام‌ها واقعاً به کاربران می‌رسند.',
          'With the master switch on, messages really reach people.',
          'مع تفعيل المفتاح الرئيسي تصل الرسائل فعلًا إلى المستخدمين.',
        )}
      />
      <p className="text-caption text-text-secondary">
        {t(
          `هر کاربر در ${days} روز حداکثر یک پیام می‌گیرد، از همه‌ی کمپین‌ها با هم. پس از ${messages} پیام بی‌پاسخ، دیگر برایش چیزی نمی‌رود.`,
          `Each person gets at most one message in ${days} days, of all campaigns together. After ${messages} messages without an answer they get no more.`,
          `يتلقى كل مستخدم رسالة واحدة على الأكثر خلال ${days} أيام من كل الحملات معًا. وبعد ${messages} رسائل بلا رد لا يصله المزيد.`,
        )}
      </p>
    </div>
  );
}
