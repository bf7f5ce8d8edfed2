// Bringing an announcement out and taking it back, from its editor and from the list.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { rolesProvider } from '#admin/people/index.ts';
import { type Check, checksOf, failedCheck } from '#core/model/announcements.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Announcement } from '#core/model/records/announcement.ts';
import { now } from '#core/platform/phone.ts';
import { tr, useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { leadsSomewhere, publish, takeBack } from '../store/announcements.ts';
import { NotificationPreview } from './notification-preview.tsx';

/**
 * The type of `publish` stands for every request of this file, so a `run` passed in from elsewhere
 * has to give the same kind of answer.
 */
type Call = typeof publish;

/** Says what came of it; false when nothing did. */
async function tellOutcome(done: string, change: () => ReturnType<Call>): Promise<boolean> {
  // The change comes as a function, so the request starts here and its answer is handled in one
  // place: a refusal shows its error and gives false, a success shows `done` and gives true.
  const answer = await change();
  if (!answer.ok) {
    showErrorToast(answer.error);
    return false;
  }
  tick('medium');
  showToast({ kind: 'success', icon: 'campaign', title: done });
  return true;
}

/** Nobody is asked: what is wrong has to be gone at once. */
export const takeBackAnnouncement = (run: () => ReturnType<Call>) =>
  tellOutcome(tr('انتشار اطلاعیه لغو شد', 'Announcement unpublished', 'تم إلغاء نشر الإعلان'), run);

/**
 * Takes back by id. A caller with its own way of doing so passes it to takeBackAnnouncement
 * instead and gets the same messages.
 */
export const unpublish = ({ id }: Announcement) => takeBackAnnouncement(() => takeBack(id));

/** @param run publishes it as it is shown */
export const askToPublish = (announcement: Announcement, run = () => publish(announcement.id)) =>
  showAppSheet<void>((close) => <PublishSheet announcement={announcement} onDone={close} run={run} />);

/**
 * Reads the clock on each call, so a list kept from earlier may no longer hold for an announcement
 * whose expiry has passed since.
 */
export const checksFor = (announcement: Announcement) => checksOf(announcement, now(), leadsSomewhere);

interface PublishSheetProps {
  announcement: Announcement;
  run: () => ReturnType<Call>;
  /**
   * Called after a successful publish only; askToPublish passes the function that closes the
   * sheet.
   */
  onDone: () => void;
}

function PublishSheet({ announcement, run, onDone }: PublishSheetProps) {
  const { roleId, expiresAt } = announcement;
  const t = useTexts();
  const language = useLanguage();
  const { value: roles } = useAtomValue(rolesProvider);
  const [isBusy, setBusy] = useState(false);
  // One list serves both the rows and the button: the button stays disabled as long as failedCheck
  // finds something in it, and the person can read the reason in the rows above.
  const checks = checksFor(announcement);
  // Three cases. Without a role the audience is all users. With a role that is found, its name is
  // shown. With a role that is not in the list, or while the roles have not arrived, it reads "One
  // role", so a narrowed audience is not presented as everybody.
  const audience = roleId
    ? (roles?.find(({ id }) => id === roleId)?.name ?? t('یک نقش', 'One role', 'دور واحد'))
    : t('همه‌ی کاربران', 'All users', 'جميع المستخدمين');
  // Without an expiry this is the empty value itself, and the line about visibility is left out.
  const date = expiresAt && formatJalaliDateLong(expiresAt, language);
  // Busy from before the request until its answer. After a refusal the sheet stays open and the
  // button can be pressed again; after a success it closes. The result of tellOutcome is what
  // tells the two apart.
  const press = async () => {
    setBusy(true);
    const isDone = await tellOutcome(t('اطلاعیه منتشر شد', 'Announcement published', 'تم نشر الإعلان'), run);
    setBusy(false);
    if (isDone) onDone();
  };
  return (
    <AppSheetFrame
      footer={
        <AppButton
          disabled={failedCheck(checks, false) !== undefined}
          fullWidth
          icon="send"
          label={t('انتشار و ارسال اعلان', 'Publish and notify', 'النشر وإرسال الإشعار')}
          loading={isBusy}
          onPress={() => void press()}
        />
      }
      title={t('انتشار اطلاعیه', 'Publish announcement', 'نشر الإعلان')}
    >
      <div className="flex flex-col gap-12 text-body">
        <ul className="flex flex-col gap-10">
          {checks.map((check) => (
            <CheckRow check={check} key={check.key} />
          ))}
        </ul>
        <Fact icon="groups">{t(`مخاطب: ${audience}`, `Audience: ${audience}`, `الجمهور: ${audience}`)}</Fact>
        {date && <Fact icon="event">{t(`تا ${date} دیده می‌شود`, `Visible until ${date}`, `مرئي حتى ${date}`)}</Fact>}
        <NotificationPreview announcement={announcement} />
        <p className="text-caption leading-[1.8] text-text-muted">
          {t(
            'با انتشار، مخاطب‌ها همان لحظه اعلان می‌گیرند و اطلاعیه در فهرستشان می‌نشیند.',
            'Publishing notifies the audience at once and adds the announcement to their list.',
            'عند النشر يصل إشعار فوري إلى الجمهور ويظهر الإعلان في قائمتهم.',
          )}
        </p>
      </div>
    </AppSheetFrame>
  );
}

const Fact = ({ icon, children }: { icon: IconName; children: string }) => (
  <p className="flex items-center gap-10">
    <Icon className="shrink-0 text-icon-muted" name={icon} size={20} />
    {children}
  </p>
);

/**
 * Serves the publish sheet and the notes above the editor. Since colour and icon say nothing to a
 * screen reader, a check that is not met also carries a hidden "Not met:" before its label.
 */
export function CheckRow({ check: { label, isPassed, isAdvice } }: { check: Check }) {
  const t = useTexts();
  // Passing is asked first, so advice that is followed looks like any other passed check. Unmet
  // advice gets the warning colour on its icon alone, while any other unmet check turns the whole
  // row red.
  const [icon, color]: [IconName, string] = isPassed
    ? ['check_circle', 'text-success']
    : isAdvice
      ? ['info_outline', 'text-warning']
      : ['cancel', 'text-danger'];
  return (
    <li className={`flex items-center gap-10 ${isPassed || isAdvice ? '' : 'text-danger'}`}>
      <Icon className={`shrink-0 ${color}`} name={icon} size={20} />
      {!isPassed && <span className="sr-only">{t('برقرار نیست:', 'Not met:', 'لم يتحقق:')}</span>}
      {t(...label)}
    </li>
  );
}
