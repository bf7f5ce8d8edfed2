// Where people are stuck at the moment, and how they could be reached.

import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { campaignName, segmentNames } from '#core/model/campaigns.ts';
import { inSentence } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { ShareBar } from '#core/ui/charts/share-bar.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { type ColorToken, colorOf } from '#core/ui/theme/palette.ts';
import { createCampaign } from '../../../campaigns/index.ts';
import { figureText } from '../../logic/figure-text.ts';
import type { Segment, Strategy } from '../../logic/reports.ts';
import { suggestionFor } from '../../logic/segments.ts';
import { stepName } from '../../logic/steps.ts';
import { strategyProvider } from '../../store/reports.ts';
import { Block, SmallSample } from '../block.tsx';
import { useWriting } from '../figures.tsx';

/**
 * Takes no period, unlike the sign-ups block: the strategy report is one shared provider that
 * describes the present, and the detail text tells the reader so.
 */
export function StrategyBlock() {
  const t = useTexts();
  // The link to the campaign list depends on the campaign_list permission. The button on each
  // segment card checks campaign_create separately, so an admin may see one without the other.
  const { allows } = useAtomValue(permissionSetProvider);
  return (
    <Block
      detail={t(
        'وضعیت همین الان همه‌ی کاربران، نه بازه‌ی انتخابی. فقط اندازه‌گیری است و از اینجا چیزی برای کسی فرستاده نمی‌شود.',
        'The whole user base right now, not the selected range. Measurement only — nothing is sent to anyone from here.',
        'حالة جميع المستخدمين الآن، وليس النطاق المحدد. قياس فقط، ولا يُرسل شيء لأحد من هنا.',
      )}
      report={strategyProvider}
      title={t(
        'استراتژی: چه کسی گیر کرده و از کجا می‌شود به او رسید؟',
        'Strategy: who is stuck, and how can we reach them?',
        'الاستراتيجية: من توقّف، وكيف نصل إليه؟',
      )}
      trailing={
        allows('campaign_list') && (
          <AppButton
            label={t('کمپین‌ها', 'Campaigns', 'الحملات')}
            onPress={() => void pushRoute('/app/admin/campaigns')}
            size="sm"
            variant="link"
          />
        )
      }
    >
      {(strategy) => <Summary strategy={strategy} />}
    </Block>
  );
}

/**
 * Sentences for the gap codes a strategy report can carry, in the order Persian, English, Arabic
 * that t expects. The type takes any string as a key, so the compiler won't notice a code that has
 * no entry here; the summary then prints the bare code.
 */
const gaps: Readonly<Record<string, TextTriple>> = {
  installed_not_registered: [
    'نصب‌هایی که ثبت‌نام نشدند از سمت سرور دیده نمی‌شوند؛ آمار بازار و مایکت را ببین.',
    'Installs that never registered are invisible to the server — see the statistics of Bazaar and Myket.',
    'التثبيتات التي لم تُسجَّل لا يراها الخادم؛ راجع إحصاءات بازار ومايكت.',
  ],
  activity_history_short: [
    'تاریخچه‌ی فعالیت هنوز کمتر از یک ماه است؛ مرز «رفته» و «کم‌پیدا» هنوز قطعی نیست.',
    'Activity history is still under a month; the line between “gone” and “away” is not final yet.',
    'سجل النشاط أقل من شهر بعد؛ الحد بين «غادر» و«غائب» ليس نهائيًا.',
  ],
};

/**
 * Draws a headline sentence, one card for each stuck segment in the order of the report, and the
 * notes on what could not be measured. The report's gaps are renamed to unknown here, since the
 * plain name would hide the table of sentences above, which the notes look up. That lookup uses
 * Object.hasOwn, so a code that matches an inherited property such as toString isn't mistaken for
 * an entry. The notes appear even when nobody is stuck.
 */
function Summary({ strategy: { segments, gaps: unknown } }: { strategy: Strategy }) {
  const t = useTexts();
  // The healthy segment and segments without users are dropped. With healthy at 80, one segment at
  // 0 and another at 15, a single card remains and the headline speaks of 15 people.
  const stuck = segments.filter(({ key, users }) => key !== 'healthy' && users > 0);
  // Adds up the segment sizes, which equals a number of people as long as no user is counted in
  // two segments.
  const people = inSentence(stuck.reduce((sum, { users }) => sum + users, 0));
  // People reachable by push and those reachable by SMS only are added; the none group is left
  // out. Two segments with push 30, smsOnly 12, none 8 and push 5, smsOnly 0, none 5 give 47
  // reachable out of 60.
  const reachable = inSentence(stuck.reduce((sum, { reach }) => sum + reach.push + reach.smsOnly, 0));
  return (
    <div className="flex flex-col gap-10">
      <p className="text-body font-bold">
        {stuck.length > 0
          ? t(
              `${people} نفر گیر کرده‌اند یا رفته‌اند؛ ${reachable} نفرشان با اعلان یا پیامک در دسترس‌اند.`,
              `${people} people are stuck or gone; ${reachable} of them are reachable by push or SMS.`,
              `${people} أشخاص توقّفوا أو غادروا؛ ${reachable} منهم يمكن الوصول إليهم بالإشعار أو الرسائل القصيرة.`,
            )
          : t(
              'فعلاً کسی گیر نکرده؛ همه فعال‌اند.',
              'Nobody is stuck right now — everyone is active.',
              'لا أحد متوقّف حاليًا؛ الجميع نشطون.',
            )}
      </p>
      {stuck.map((segment) => (
        <SegmentCard key={segment.key} segment={segment} />
      ))}
      {unknown.map((gap) => (
        <p className="flex items-start gap-6 text-caption text-text-secondary" key={gap}>
          <Icon className="mt-2 shrink-0" name="visibility_off" size={14} />
          {Object.hasOwn(gaps, gap) ? t(...gaps[gap]!) : gap}
        </p>
      ))}
    </div>
  );
}

/**
 * One list feeds both the bar and the legend under it, so their order and colours can't drift
 * apart. Each name must be a field of the segment's reach, which the compiler checks, but it
 * doesn't demand an entry for a newly added field.
 */
const reaches: readonly (readonly [name: keyof Segment['reach'], color: ColorToken, label: TextTriple])[] = [
  ['push', 'primary', ['اعلان', 'Push', 'إشعار']],
  ['smsOnly', 'info', ['فقط پیامک', 'SMS only', 'رسائل قصيرة فقط']],
  ['none', 'neutral', ['در دسترس نیست', 'Unreachable', 'لا يمكن الوصول']],
];

/**
 * One stuck segment: its size, how its people can be reached, the step they stopped at, a
 * suggestion and a way to start a campaign for it. Each part after the size has its own condition,
 * so a card may shrink to a name and a count.
 */
function SegmentCard({ segment }: { segment: Segment }) {
  const writing = useWriting();
  const { t } = writing;
  const { key, users, sharePct, reach, stuckAt } = segment;
  const mayCreate = useAtomValue(permissionSetProvider).allows('campaign_create');
  const suggestion = suggestionFor(key);
  const count = inSentence(users);
  const share = figureText('percent', sharePct, writing);
  // The whole for the reach shares is the sum of the three groups, not the users field, so the
  // shares add up to 100 percent before rounding even if the two differ. At 0 the bar and legend
  // are left out.
  const total = reach.push + reach.smsOnly + reach.none;
  // Without a stuckAt value the result stays falsy and the sentence about the last step is
  // dropped.
  const step = stuckAt && stepName(stuckAt, t);
  // Below 10 users a percentage would say little, so the legend keeps the bare count; the share of
  // all users below follows the same limit. With 50 users and 30 of 50 reachable by push, this
  // gives 60 percent in brackets; with 9 users it gives an empty string. The division needs a
  // total above 0, which holds because the calls sit inside that check.
  const shareOf = (some: number) => (users >= 10 ? ` (${figureText('percent', (some / total) * 100, writing)})` : '');
  // The campaign button passes on the segment key, the same key that selects the name and the
  // suggestion, so a campaign starts from the segment shown on the card.
  return (
    <AppCard>
      <h3 className="text-body font-bold">{t(...campaignName(segmentNames, key))}</h3>
      <p className="pt-4 text-caption text-text-secondary">
        <span className="text-body-large font-bold text-info">
          {t(`${count} نفر`, `${count} people`, `${count} أشخاص`)}
        </span>
        {users >= 10 && `  ${t(`${share} از کل کاربران`, `${share} of all users`, `${share} من جميع المستخدمين`)}`}
      </p>
      <SmallSample people={users} />
      {total > 0 && (
        <div className="pt-10">
          <ShareBar
            parts={reaches.map(([name, color]) => ({ key: name, value: reach[name], color: colorOf(color) }))}
          />
          <ul className="flex flex-wrap gap-x-12 gap-y-4 pt-6 text-label-small text-text-secondary">
            {reaches.map(([name, color, label]) => (
              <li className="flex items-center gap-5" key={name}>
                <span className="size-9 rounded-full" style={{ background: colorOf(color) }} />
                {t(...label)} {figureText('count', reach[name], writing)}
                {shareOf(reach[name])}
              </li>
            ))}
          </ul>
        </div>
      )}
      {step && (
        <p className="pt-8 text-caption text-text-secondary">
          {t(
            `آخرین قدمی که بیشترشان برداشتند: «${step}»`,
            `Most of them stopped after: “${step}”`,
            `توقّف معظمهم بعد: «${step}»`,
          )}
        </p>
      )}
      {suggestion && (
        <p className="flex items-start gap-6 pt-8 text-caption">
          <Icon className="mt-2 shrink-0 text-info" name="lightbulb_outline" size={16} />
          <span>
            {t('پیشنهاد:', 'Suggestion:', 'اقتراح:')} {t(...suggestion)}
          </span>
        </p>
      )}
      {mayCreate && (
        <div className="pt-10">
          <AppButton
            icon="campaign"
            label={t('ساخت کمپین', 'Create campaign', 'إنشاء حملة')}
            onPress={() => void createCampaign(key)}
            size="sm"
            variant="outline"
          />
        </div>
      )}
    </AppCard>
  );
}
