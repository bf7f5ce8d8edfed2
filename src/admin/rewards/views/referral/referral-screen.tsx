// The programme that pays for invitations: its amounts and limits, what a friend has to do first, and the bonuses.
import { useAtomValue, useSetAtom } from 'jotai';
import { AnswerView } from '#core/live/answer-view.tsx';
import { noteChange } from '#core/live/revisions.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { RecordSection, SettingsForm, StaffPage } from '../../../common/index.ts';
import { referralSettingsProvider, saveReferralSettings } from '../../store/referral.ts';
import { conditions } from './conditions.tsx';
import { settingFields } from './setting-fields.ts';
import { tiers } from './tiers.tsx';

/**
 * The three parts load apart from each other: the settings come from their own snapshot inside
 * AnswerView, while conditions and tiers are record sections next to it. A failure of the settings
 * thus leaves both lists in place.
 */
export function ReferralScreen() {
  const t = useTexts();
  const settings = useAtomValue(referralSettingsProvider);
  // The same atom takes two kinds of writes: 'now' from here, to load again, and { value } from
  // saveReferralSettings, to put in an answer already at hand.
  const renew = useSetAtom(referralSettingsProvider);
  // Pulling has to renew all three parts. The lists are told through their table names, and only
  // the settings are waited for, so the gesture may end before the lists have come.
  const renewAll = async () => {
    for (const { table } of [conditions, tiers]) noteChange(table);
    await renew('now');
  };
  // The notice over the conditions depends on some(): it is false for an empty list, too, so the
  // warning shows both when there are no conditions and when all of them are switched off. One
  // active condition removes it. The conditions are asked for by tartib and the tiers by tedad,
  // the number of invites, so the milestones stand in the order they are reached.
  return (
    <StaffPage>
      <PullToRefresh onRefresh={renewAll}>
        <div className="flex grow flex-col gap-24 pt-4">
          <AnswerView
            notOfferedText={t('تنظیماتی نیست', 'No settings', 'لا توجد إعدادات')}
            onRetry={() => void renew('now')}
            snapshot={settings}
          >
            {(value) => (
              <AppCard padding="p-14">
                <SettingsForm fields={settingFields} save={saveReferralSettings} settings={value} />
              </AppCard>
            )}
          </AnswerView>
          <RecordSection
            detail={t('همه‌ی آن‌ها لازم است.', 'All of them must hold.', 'يجب أن تتحقق كلها.')}
            notice={(all) => !all.some(({ faal }) => faal) && <NobodyIsPaid />}
            query={{ sort: 'tartib' }}
            records={conditions}
            title={t('شرط‌های تأیید دعوت', 'What confirms an invite', 'شروط تأكيد الدعوة')}
          />
          <RecordSection
            detail={t(
              'برای رسیدن به تعدادی دعوت، یک‌بار؛ مثلاً ۱۰ دعوت، ۵۰٬۰۰۰ وارنوکوین.',
              'Once, for reaching a number of invites, e.g. 10 invites, 50,000 VarnuCoin.',
              'مرة واحدة عند بلوغ عدد من الدعوات، مثل 10 دعوات، 50,000 وارنوكوين.',
            )}
            query={{ sort: 'tedad' }}
            records={tiers}
            title={t('پله‌ها', 'Milestone tiers', 'المراحل')}
          />
        </div>
      </PullToRefresh>
    </StaffPage>
  );
}

/**
 * Concerns the conditions only; the programme's own switch is in the settings form and plays no
 * part in whether this is shown.
 */
function NobodyIsPaid() {
  const t = useTexts();
  return (
    <p className="mb-12 flex items-center gap-8 rounded-12 bg-warning-soft px-12 py-10 text-body text-warning">
      <Icon className="shrink-0" name="warning_amber" size={18} />
      {t(
        'تا شرط فعالی نباشد، هیچ دعوتی تأیید نمی‌شود.',
        'Without an active condition, no invite is ever confirmed.',
        'من دون شرط نشط لا تُؤكَّد أي دعوة.',
      )}
    </p>
  );
}
