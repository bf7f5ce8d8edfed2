/*
 * Shows one group of notifications with a control for how much of it the person wants: a notice, a
 * row in the list only, or nothing. The selected segment is worked out from the preferences handed
 * in, and a new choice goes through changePreferences, so the card keeps no state of its own. A
 * group whose inbox is locked cannot be turned off entirely, and the card says why.
 */
import { notificationKindIcon } from '#core/live/notification-icons.ts';
import type { NotificationGroup, NotificationPreferences } from '#core/live/notification-preferences.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { SegmentedFilter, type SegmentOption } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { choiceOf, type GroupChoice, withChoice } from '../../logic/choices.ts';
import { groupTexts } from '../../logic/group-texts.ts';
import { changePreferences } from '../../store/preferences.ts';
import { alwaysListedText } from '../texts.ts';

/**
 * The icon comes from the first event of the group, or from an empty kind when the group has no
 * events. It is coloured only for the choice 'all'.
 */
export function GroupCard({ group, held }: { group: NotificationGroup; held: NotificationPreferences }) {
  const t = useTexts();
  const { code, events, inboxLocked } = group;
  // Computed at each render from held. The change handler below instead gets the preferences as
  // now, so that a choice in one group does not write back an older state of the others.
  const choice = choiceOf(held, group);
  const { label, description } = groupTexts(group, t);
  // Kept apart from the other two segments so that it can be left out: a locked group offers two
  // choices, any other group three.
  const off: SegmentOption<GroupChoice> = { key: 'off', label: t('خاموش', 'Off', 'مُعطّل') };
  return (
    <AppCard>
      <div className="capped-growth flex flex-wrap items-start gap-x-12 pb-12">
        <Icon
          className={choice === 'all' ? 'text-primary' : 'text-icon-muted'}
          name={notificationKindIcon(events[0] ?? '')}
        />
        <div className="whole-words">
          <h3 className="text-body font-bold">{label}</h3>
          {description && <p className="text-caption text-text-muted">{description}</p>}
        </div>
      </div>
      <SegmentedFilter
        label={label}
        onChanged={(next) => void changePreferences((now) => withChoice(now, code, next))}
        segments={[
          { key: 'all', label: t('خبرم کن', 'Notify me', 'أخبرني') },
          { key: 'listOnly', label: t('فقط در لیست', 'List only', 'في القائمة فقط') },
          ...(inboxLocked ? [] : [off]),
        ]}
        selectedKey={choice}
      />
      {inboxLocked && (
        <p className="flex gap-8 pt-10 text-caption text-text-muted">
          <Icon name="lock_outline" size={16} />
          <span>
            <strong className="block">{alwaysListedText(t)}</strong>
            {t(
              'این خبر راه دیگری برای رسیدن به تو ندارد، پس حتی با خاموش‌بودن اعلان گوشی، ردیفش در لیست می‌ماند تا گم نشود.',
              'This news has no other way of reaching you, so even with phone notifications off its row stays in the list.',
              'لا طريق آخر لوصول هذا الخبر إليك، لذا يبقى سطره في القائمة حتى مع تعطيل إشعارات الهاتف.',
            )}
          </span>
        </p>
      )}
    </AppCard>
  );
}
