// Fields that no other form has: the group that is taken, the part of it that is left alone, and the goal with its reward.
import { useAtomValue } from 'jotai';
import {
  campaignName,
  fewestToJudge,
  goalNames,
  goalsFor,
  isRewardPossible,
  kindNames,
  largestHoldout,
  longestWithin,
  scheduleErrorOf,
  segmentNames,
  tooFewAlone,
} from '#core/model/campaigns.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Campaign } from '#core/model/records/campaign.ts';
import { useTexts } from '#core/state/language.ts';
import { FactList } from '#core/ui/cards/fact-list.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { NumberField, type OwnFieldProps } from '../../../common/index.ts';
import { groupsProvider, settingsProvider } from '../../store/campaigns.ts';

/**
 * Every field here gets the whole record and a change function that takes just the properties to
 * be altered.
 */
type Props = OwnFieldProps<Campaign>;

/**
 * Takes the place of choosing kind and group once they are fixed, and so reads the record without
 * using change.
 */
export function LockedGroup({ record: { kind, segment } }: Props) {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-10">
      <p className="text-caption text-text-secondary">
        {t(
          'این کمپین عضو دارد؛ نوع و گروهش دیگر تغییر نمی‌کند.',
          'This campaign has members; its kind and group can’t change any more.',
          'لهذه الحملة أعضاء؛ لا يمكن تغيير نوعها ومجموعتها بعد الآن.',
        )}
      </p>
      <FactList
        rows={[
          [t('نوع', 'Kind', 'النوع'), t(...kindNames[kind])],
          [t('گروه', 'Group', 'المجموعة'), t(...campaignName(segmentNames, segment))],
        ]}
      />
    </div>
  );
}

/**
 * Warns while the share is being chosen, from the group's present size, that the control group
 * would be too small to judge by.
 */
export function HoldoutField({ record: { segment, holdoutPct }, change }: Props) {
  const t = useTexts();
  // Undefined until the group sizes are loaded, or if this group has none. The warning checks for
  // that, as otherwise the 0 assumed below would set it off for no reason.
  const people = useAtomValue(groupsProvider).value?.[segment];
  // Rounded to whole people: 5% of 250 is 12.5 and counts as 13. A share of 0 never warns, because
  // then no control group is wanted.
  const alone = Math.round(((people ?? 0) * holdoutPct) / 100);
  return (
    <div>
      <NumberStepper
        label={t('گروه مقایسه (٪)', 'Control group (%)', 'مجموعة المقارنة (٪)')}
        max={largestHoldout}
        onChanged={(value) => change({ holdoutPct: value })}
        step={5}
        value={holdoutPct}
      />
      <p className="pt-4 text-caption text-text-secondary">
        {t(
          'به این بخش از گروه پیامی نمی‌رسد تا اثر واقعی پیام‌ها معلوم شود.',
          'This share of the group gets no message, so that the real effect of the messages shows.',
          'لا تصل أي رسالة إلى هذه الحصة من المجموعة ليظهر الأثر الحقيقي للرسائل.',
        )}
      </p>
      {people !== undefined && holdoutPct > 0 && alone < fewestToJudge && (
        <p className="pt-4 text-caption text-warning">{t(...tooFewAlone(alone))}</p>
      )}
    </div>
  );
}

/**
 * The group decides which goals are on offer, so choosing one may have to change the goal too.
 */
export function SegmentField({ record: { segment, goal }, change }: Props) {
  const t = useTexts();
  const choose = (chosen: string) => {
    const goals = goalsFor(chosen);
    // Keeps the goal if the new group also offers it, and otherwise takes the first on its list.
    // This relies on goalsFor giving at least one goal for each group.
    const event = goals.includes(goal.event) ? goal.event : goals[0]!;
    // Group and goal go in a single change, so the record never pairs the new group with a goal it
    // doesn't offer. The number of days is carried over.
    change({ segment: chosen, goal: { ...goal, event } });
  };
  return (
    <SelectField
      label={t('برای کدام گروه؟', 'For which group?', 'لأي مجموعة؟')}
      onChanged={choose}
      options={Object.entries(segmentNames).map(([value, name]) => ({ value, label: t(...name) }))}
      value={segment}
    />
  );
}

/**
 * Both inputs write the goal as a whole, so each spreads the present one first; without that,
 * choosing an event would lose the days, and the other way round.
 */
export function GoalField({ record: { segment, goal }, change }: Props) {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-14">
      <SelectField
        label={t('هدف: کاربر چه کند؟', 'Goal: what should people do?', 'الهدف: ماذا يفعل المستخدم؟')}
        onChanged={(event) => change({ goal: { ...goal, event } })}
        options={goalsFor(segment).map((value) => ({ value, label: t(...campaignName(goalNames, value)) }))}
        value={goal.event}
      />
      <NumberStepper
        label={t('تا چند روز پس از پیوستن', 'Within days of joining', 'خلال أيام من الانضمام')}
        max={longestWithin}
        min={1}
        onChanged={(withinDays) => change({ goal: { ...goal, withinDays } })}
        value={goal.withinDays}
      />
    </div>
  );
}

const rewardName: TextTriple = ['پاداش هدف (وارنوکوین)', 'Reward for the goal (VarnuCoin)', 'مكافأة الهدف (وارنوكوين)'];

/**
 * Gives the field's name when the amount is not possible and undefined when it is fine, so callers
 * can use it both as a test and as a text.
 */
export const rewardProblem = ({ rewardVarnucoin }: Campaign): TextTriple | undefined =>
  isRewardPossible(rewardVarnucoin) ? undefined : rewardName;

/** Only while rewards are paid at all; the campaign keeps its own meanwhile. */
export function RewardField({ record, change }: Props) {
  const t = useTexts();
  const { value: settings } = useAtomValue(settingsProvider);
  // Settings that have not arrived count as switched off, so the field stays hidden until they are
  // known.
  if (!settings?.rewardsEnabled) return null;
  // NaN gets no message about the range, because it is no amount at all. The field shows both NaN
  // and 0 as empty, and an emptied field is stored as 0, which means no reward.
  const isWrong = rewardProblem(record) && !Number.isNaN(record.rewardVarnucoin);
  return (
    <NumberField
      errorText={
        isWrong
          ? t('از ۰ تا ۱٬۰۰۰٬۰۰۰ وارنوکوین.', 'From 0 to 1,000,000 VarnuCoin.', 'من 0 إلى 1,000,000 وارنوكوين.')
          : undefined
      }
      label={t(...rewardName)}
      onChanged={(value) => change({ rewardVarnucoin: value ?? 0 })}
      value={record.rewardVarnucoin || null}
    />
  );
}

export function ScheduleNote({ record }: Props) {
  const t = useTexts();
  // The schedule is checked only once a start is set, so a new form doesn't open with an error
  // about dates nobody has entered.
  const error = record.startAt ? scheduleErrorOf(record) : undefined;
  if (!error) return null;
  return (
    <p className="text-caption text-danger" role="alert">
      {t(...error)}
    </p>
  );
}
