// The campaigns as a table of the office.
import { useAtomValue } from 'jotai';
import {
  campaignName,
  channelNames,
  goalsFor,
  kindNames,
  scheduleErrorOf,
  segmentNames,
  statusNames,
} from '#core/model/campaigns.ts';
import { formatRoughPercent } from '#core/model/format.ts';
import { Campaign, type CampaignStatus } from '#core/model/records/campaign.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import type { AppBadgeVariant } from '#core/ui/cards/status-chip.tsx';
import { type EditedRecords, openRecordForm } from '../../common/index.ts';
import { path, resultsOf, table } from '../store/campaigns.ts';
import {
  GoalField,
  HoldoutField,
  LockedGroup,
  RewardField,
  rewardProblem,
  ScheduleNote,
  SegmentField,
} from './form/fields.tsx';
import { missingStep, newStep, StepsField } from './form/steps-field.tsx';

/**
 * The Record type demands a variant for each status, so adding one to CampaignStatus stops the
 * build until it has a colour here.
 */
export const statusVariants: Readonly<Record<CampaignStatus, AppBadgeVariant>> = {
  draft: 'info',
  active: 'success',
  paused: 'warning',
  done: 'neutral',
};

/**
 * Decides which half of the form applies: once a campaign has members, LockedGroup takes the place
 * of the kind and segment fields.
 */
const hasMembers = ({ members }: Campaign) => members > 0;
/**
 * Decides whether the start date must be filled in: for the manual kind it must, for the others it
 * may stay empty.
 */
const isOneOff = ({ kind }: Campaign) => kind === 'manual';

/**
 * A description only: the list, the form and the deletion are all declared as data. createCampaign
 * reuses it with another starting record, so a change to the form here reaches both ways of
 * creating a campaign.
 */
export const campaigns: EditedRecords<Campaign> = {
  path,
  right: 'campaign',
  table,
  record: Campaign,
  // Everything but the last line comes from the campaign itself. Outcome may need the campaign's
  // results, which are read from a separate snapshot.
  row: (campaign, t) => ({
    face: 'campaign',
    title: campaign.title,
    detail: `${t(...campaignName(segmentNames, campaign.segment))} · ${t(...channelNames[campaign.channel])}`,
    chips: [{ label: t(...statusNames[campaign.status]), variant: statusVariants[campaign.status] }],
    below: <Outcome campaign={campaign} />,
  }),
  empty: {
    icon: 'campaign',
    title: ['هنوز کمپینی نیست', 'No campaigns yet', 'لا توجد حملات بعد'],
    message: [
      'با دکمه‌ی + بساز، یا از کارت‌های استراتژی در گزارش‌ها. تا ارسال روشن نباشد چیزی فرستاده نمی‌شود.',
      'Create one with the + button, or from the strategy cards in the reports. Nothing is sent until sending is on.',
      'أنشئ واحدة بزر +، أو من بطاقات الاستراتيجية في التقارير. لا يُرسل شيء ما لم يكن الإرسال مفعّلًا.',
    ],
  },
  deleting: {
    done: ['پیش‌نویس حذف شد', 'Draft deleted', 'حُذفت المسودة'],
    // Deletion is offered for drafts alone; active, paused and done campaigns don't get it.
    isOffered: ({ status }) => status === 'draft',
  },
  form: {
    new: ['کمپین جدید', 'New campaign', 'حملة جديدة'],
    edit: ['ویرایش کمپین', 'Edit campaign', 'تعديل الحملة'],
    // A function, so each new form gets a fresh goal object and a fresh steps array. Sharing one
    // would let edits in one form show up in the next.
    start: () => ({ segment: 'never_used', goal: { event: 'owns_data', withinDays: 7 }, steps: [newStep(1)] }),
    fields: [
      { kind: 'text', name: 'title', label: ['عنوان کمپین', 'Campaign title', 'عنوان الحملة'], required: true },
      { kind: 'own', View: LockedGroup, when: hasMembers },
      {
        kind: 'pick',
        name: 'kind',
        label: ['نوع', 'Kind', 'النوع'],
        options: kindNames,
        // The exact opposite of LockedGroup's condition, as for SegmentField below, so a campaign
        // shows either the locked group or the two choices.
        when: (campaign) => !hasMembers(campaign),
      },
      { kind: 'own', View: SegmentField, when: (campaign) => !hasMembers(campaign) },
      { kind: 'pick', name: 'channel', label: ['کانال', 'Channel', 'القناة'], options: channelNames },
      { kind: 'heading', label: ['مرحله‌های پیام', 'Message steps', 'خطوات الرسائل'] },
      { kind: 'own', View: StepsField, missing: missingStep },
      { kind: 'heading', label: ['سنجش', 'Measurement', 'القياس'] },
      { kind: 'own', View: HoldoutField },
      { kind: 'own', View: GoalField },
      { kind: 'own', View: RewardField, missing: rewardProblem },
      { kind: 'heading', label: ['زمان‌بندی', 'Schedule', 'الجدولة'] },
      {
        kind: 'date',
        name: 'startAt',
        label: ['شروع', 'Start', 'البداية'],
        moment: 'first',
        required: true,
        when: isOneOff,
      },
      {
        kind: 'date',
        name: 'startAt',
        label: ['شروع', 'Start', 'البداية'],
        moment: 'first',
        none: ['همان روز فعال‌سازی', 'On the day of activation', 'يوم التفعيل'],
        // Two fields write startAt, and their conditions exclude each other, so only one is on the
        // form at a time. Changing the kind swaps a required date for one that may be left to the
        // day of activation.
        when: (campaign) => !isOneOff(campaign),
      },
      {
        kind: 'date',
        name: 'endAt',
        label: ['پایان', 'End', 'النهاية'],
        moment: 'last',
        none: ['بدون پایان', 'No end', 'بلا نهاية'],
      },
      {
        kind: 'own',
        View: ScheduleNote,
        // The && binds before the ?, so without a start date nothing is reported here; a one-off
        // campaign is already held back by its required start field. With a start date and a
        // schedule error, it is the end that is named as the problem.
        missing: (campaign) =>
          campaign.startAt && scheduleErrorOf(campaign) ? ['پایان', 'End', 'النهاية'] : undefined,
      },
      {
        kind: 'step',
        name: 'sendHour',
        label: ['ساعت ارسال (تهران)', 'Send hour (Tehran)', 'ساعة الإرسال (طهران)'],
        most: 23,
      },
    ],
  },
};

/**
 * Asks for the id alone, so createCampaign can open a campaign of which it knows nothing else.
 */
export const openCampaign = ({ id }: Pick<Campaign, 'id'>) => void pushRoute(`/app/admin/campaigns/${id}`);

/**
 * Resolves once the form is done with, and goes to the new campaign only if one was saved.
 */
export async function createCampaign(segment?: string) {
  const { form } = campaigns;
  // Takes the first goal that goalsFor lists for the group, so a named group starts with a goal
  // that suits it. The ! relies on that list having at least one entry.
  const goal = { event: goalsFor(segment ?? 'never_used')[0]!, withinDays: 7 };
  // The later spread wins, so a named segment replaces the default segment and goal while the
  // steps stay. Without a segment the second spread adds nothing, and the form starts with
  // never_used, owns_data and 7 days.
  const start = () => ({ ...form.start?.(), ...(segment && { segment, goal }) });
  // Copies the description with its form and leaves the shared campaigns object as it was, so the
  // preset group doesn't leak into forms opened elsewhere.
  const id = await openRecordForm({ ...campaigns, form: { ...form, start } });
  // No id means that nothing was saved, and the reader stays where they are.
  if (id) openCampaign({ id });
}

/** How the messages do against no messages; nothing while that is not known. */
function Outcome({ campaign: { id, members } }: { campaign: Campaign }) {
  const t = useTexts();
  // Rates is a component of its own so that the results snapshot is used only for campaigns with
  // members; a hook in Outcome would run for every row.
  if (members > 0) return <Rates id={id} />;
  return <p className="text-caption text-text-muted">{t('هنوز عضوی ندارد', 'No members yet', 'لا أعضاء بعد')}</p>;
}

function Rates({ id }: { id: string }) {
  const t = useTexts();
  const language = useLanguage();
  const { value } = useAtomValue(resultsOf(id));
  // While there is no value the row simply has no such line, so an unknown result isn't taken for
  // a rate of zero.
  if (!value) return null;
  // Members may exist before any message has gone out. A rate with messages would then have
  // nothing to speak of, so a sentence stands in its place.
  if (value.treatment.sent === 0) {
    return (
      <p className="text-caption text-text-muted">
        {t('هنوز پیامی به کسی نرسیده', 'Nobody has had a message yet', 'لم تصل رسالة إلى أحد بعد')}
      </p>
    );
  }
  // The order of the array fixes the names: treatment gives messaged, control gives alone. Both
  // are formatted, but alone is shown only when the control group has members, since a rate among
  // nobody compares with nothing.
  const [messaged, alone] = [value.treatment, value.control].map(({ rate }) => formatRoughPercent(rate, language));
  return (
    <p className="text-caption text-text-secondary">
      {value.control.members > 0
        ? t(
            `به هدف رسیدند: ${messaged} با پیام، ${alone} بی‌پیام`,
            `Goal reached: ${messaged} with messages, ${alone} without`,
            `بلغوا الهدف: ${messaged} مع رسائل، ${alone} من دونها`,
          )
        : t(
            `به هدف رسیدند: ${messaged} با پیام`,
            `Goal reached: ${messaged} with messages`,
            `بلغوا الهدف: ${messaged} مع رسائل`,
          )}
    </p>
  );
}
