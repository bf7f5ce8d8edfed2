/*
 * Sample views of the small controls, each exported component taking no props so that it can be
 * rendered on its own. Most handlers are the empty `press`, so a press there changes nothing; the
 * first connection badge and the two thumbs keep local state and do answer. Written labels go
 * through `useTexts` in Persian, English and Arabic, while the names in `People` are fixed data.
 * No state is shared between the views.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { avatarPresets } from '../avatars/avatar-presets.ts';
import { PaintedAvatar } from '../avatars/painted-avatar.tsx';
import { CountBadge } from '../cards/count-badge.tsx';
import { PersonAvatar } from '../cards/person-avatar.tsx';
import { AppSwitch } from '../fields/switch-row.tsx';
import { SelectionActionBar, SelectionCheckMark } from '../lists/selection-bar.tsx';
import { BusySpinner } from '../messages/busy-spinner.tsx';
import { ConnectionAlertBadge } from '../messages/connection-alert-badge.tsx';
import { ToolbarActionRow } from '../pages/header-actions.tsx';
import { colorOf } from '../theme/palette.ts';
import { AddButton } from './add-button.tsx';
import { FeedbackToggleButton, ReasonChip } from './feedback-controls.tsx';
import { IconActionButton, IconLabelButton } from './icon-label-button.tsx';

/**
 * It takes no arguments and still fits handlers that are given a value, such as the `onChanged` of
 * a switch, because TypeScript accepts a function with fewer parameters.
 */
const press = () => {};

/**
 * The plain filter button comes first, then the same one with a colour and a dot, then one with a
 * count, so the extras can be compared against the bare form. The switch is given a constant
 * `value` of true and a handler that does nothing, so no state here ever turns it off.
 */
export const IconButtons = () => {
  const t = useTexts();
  const filter = t('فیلتر', 'Filter', 'تصفية');
  return (
    <div className="flex flex-wrap items-center gap-10">
      <AddButton label={t('افزودن بودجه', 'Add a budget', 'إضافة ميزانية')} onPress={press} />
      <IconActionButton icon="filter_list" label={filter} onPress={press} />
      <IconActionButton color={colorOf('primary')} icon="filter_list" label={filter} onPress={press} showDot />
      <IconActionButton badge={<CountBadge count={3} />} icon="notifications" label={filter} onPress={press} />
      <IconLabelButton icon="arrow_back" label={t('بازگشت', 'Back', 'رجوع')} onPress={press} />
      <ToolbarActionRow
        actions={[
          { icon: 'search', label: t('جست‌وجو', 'Search', 'بحث'), onPress: press },
          { icon: 'help_outline', label: t('راهنما', 'Guide', 'الدليل'), onPress: press, color: colorOf('info') },
        ]}
      />
      <AppSwitch label={filter} onChanged={press} value />
    </div>
  );
};

/**
 * The first badge walks through the three levels, one for each press, starting from "offline". The
 * second fixes a case that the first never reaches: "online" together with failed items, since the
 * first one always passes a `failedCount` of 0.
 */
export const Connection = () => {
  const [level, setLevel] = useState<'online' | 'offline' | 'serverUnreachable'>('offline');
  // The level after each level, in a ring: offline, serverUnreachable, online, offline again. `as
  // const` keeps the values as literal types; as plain strings they would not be accepted by
  // `setLevel`.
  const next = { online: 'offline', offline: 'serverUnreachable', serverUnreachable: 'online' } as const;
  return (
    <div className="flex items-center gap-16">
      <ConnectionAlertBadge onPress={() => setLevel(next[level])} status={{ level, failedCount: 0 }} />
      <ConnectionAlertBadge onPress={press} size={18} status={{ level: 'online', failedCount: 3 }} />
      <BusySpinner />
      <BusySpinner color={colorOf('warning')} size={42} />
    </div>
  );
};

/**
 * A Persian name, a Latin one with its own colours, and an empty one, which is the edge case to
 * look at when the avatar changes.
 */
export const People = () => (
  <div className="flex items-center gap-12">
    <PersonAvatar name="نرگس" radius={28} />
    <PersonAvatar name="Omid" radius={20} background={colorOf('infoSoft')} foreground={colorOf('infoStrong')} />
    <PersonAvatar name="" radius={14} />
  </div>
);

/** Whoever has no photo of their own picks one of these. */
export const Faces = () => (
  <div className="flex flex-wrap gap-12">
    {avatarPresets.map((avatar) => (
      <PaintedAvatar avatar={avatar} key={avatar.id} size={64} />
    ))}
  </div>
);

/**
 * The count stays at 12 and clearing does nothing, so the bar remains in view whatever is pressed.
 * One action leaves out `tone` to show the default between "primary" and "danger".
 */
export const Selection = () => {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-12">
      <SelectionActionBar
        actions={[
          { key: 'dong', icon: 'groups', label: t('دنگ', 'Split', 'قسمة'), tone: 'primary', onPress: press },
          { key: 'export', icon: 'ios_share', label: t('خروجی', 'Export', 'تصدير'), onPress: press },
          { key: 'delete', icon: 'delete', label: t('حذف', 'Delete', 'حذف'), tone: 'danger', onPress: press },
        ]}
        count={12}
        onClear={press}
        totals={<span className="text-label-medium">{t('۲٫۵ میلیون', '2.5M', '٢٫٥ مليون')}</span>}
      />
      <div className="flex gap-12">
        <SelectionCheckMark selected />
        <SelectionCheckMark selected={false} />
      </div>
    </div>
  );
};

/**
 * One boolean drives both thumbs, so exactly one of them is selected at a time. Pressing the
 * selected one again sets the same value and does not clear the choice.
 */
export const Feedback = () => {
  const t = useTexts();
  const [isHelpful, setHelpful] = useState(true);
  const colors = { color: colorOf('iconMuted'), selectedColor: colorOf('primary') };
  return (
    <div className="flex items-center gap-8">
      <FeedbackToggleButton
        {...colors}
        icon="thumb_up"
        label={t('مفید بود', 'Helpful', 'مفيد')}
        onPress={() => setHelpful(true)}
        selected={isHelpful}
      />
      <FeedbackToggleButton
        {...colors}
        icon="thumb_down"
        label={t('مفید نبود', 'Not helpful', 'غير مفيد')}
        onPress={() => setHelpful(false)}
        selected={!isHelpful}
      />
      <ReasonChip onPress={press} text={t('ربطی به من نداشت', 'Not about me', 'لا يخصني')} />
    </div>
  );
};
