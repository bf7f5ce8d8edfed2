// "Off" on a notification silences the whole group of its kind, with a way back.
import { notificationPreferences, usualNotificationPreferences } from '#core/live/notification-preferences.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { choiceOf, withChoice } from '../logic/choices.ts';
import { groupTexts } from '../logic/group-texts.ts';
import { changePreferences } from '../store/preferences.ts';
import { alwaysListedText, settingsTitle } from './texts.ts';

/**
 * Lets the person silence the group to which an event belongs, or go to the settings instead. The
 * group and its choice are read before the sheet opens, and that earlier choice is what undo puts
 * back. A kind that belongs to no group gets only the way to the settings.
 */
export async function offerMute(event: string) {
  const held = appStore().get(notificationPreferences.provider).value ?? usualNotificationPreferences;
  const group = held.groups.find(({ events }) => events.includes(event));
  const before = group && choiceOf(held, group);
  const { label, description } = group ? groupTexts(group, tr) : { label: '', description: '' };
  const mute: ChoiceOption = {
    key: 'mute',
    label: tr(`دیگر از «${label}» خبرم نکن`, `Stop telling me about “${label}”`, `لا تخبرني بعد الآن عن «${label}»`),
    subtitle: group?.inboxLocked ? alwaysListedText(tr) : description,
    icon: 'notifications_off',
    tone: 'warning',
  };
  // Muting is offered only while the group is at `all`; one that is already at a lesser choice
  // shows just the settings.
  const chosen = await showActionSheet({
    title: settingsTitle(tr),
    options: [...(before === 'all' ? [mute] : []), { key: 'open', label: settingsTitle(tr), icon: 'tune' }],
  });
  if (chosen === 'open') void pushRoute('/app/notification-settings');
  // Ends here for the settings and for a closed sheet. The other two tests also assure the types
  // below that group and earlier choice exist.
  if (chosen !== 'mute' || !group || !before) return;
  const { code, inboxLocked } = group;
  // A group locked to the inbox can go down to `listOnly` at most, others go to `off`. The edit
  // works on the preferences held at saving, not on those read above. When saving fails,
  // `changePreferences` has already said so, and no undo is offered.
  if (!(await changePreferences((now) => withChoice(now, code, inboxLocked ? 'listOnly' : 'off')))) return;
  showUndoMessage({
    text: tr(`«${label}» خاموش شد`, `“${label}” turned off`, `تم تعطيل «${label}»`),
    icon: 'notifications_off',
    tone: 'success',
    // What was changed meanwhile in other groups stays.
    onAction: () => changePreferences((now) => withChoice(now, code, before)),
  });
}
