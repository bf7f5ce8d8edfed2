// Who owns or rents a unit. Nobody is put there without being asked: they accept an invitation.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { isValidIranianMobile, normalizeIranianPhone } from '#core/auth/index.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { BuildingUnit, UnitRole } from '#core/model/records/building.ts';
import { apiPath } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { copyText, shareText } from '#core/ui/messages/sharing.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { MobileField } from '#features/contacts/index.ts';
import { roles } from '../../logic/texts.ts';
import { buildingById, unitsOf } from '../../store/buildings.ts';
import { removePerson } from '../../store/changes.ts';
import { inviteToUnit } from '../../store/invitations.ts';

/**
 * The wordings that differ between an owner and a tenant, so that the components below look a role
 * up instead of branching on each text. The triples are spread into a translator, as in
 * t(...title); the two functions take the translator themselves, because values go into their
 * sentences.
 */
interface RoleTexts {
  readonly title: TextTriple;
  readonly none: TextTriple;
  readonly mobile: TextTriple;
  readonly assign: TextTriple;
  readonly remove: TextTriple;
  readonly removed: TextTriple;
  invited(t: Texts, name: string): string;
  /**
   * The message is read outside the app, so the link has to be a complete address and the text has
   * to name both unit and building.
   */
  share(t: Texts, unit: number, building: string, link: string): string;
}

/**
 * Being a Record over UnitRole, this does not compile if a role is added there without its texts
 * here.
 */
const texts: Readonly<Record<UnitRole, RoleTexts>> = {
  owner: {
    title: ['مالک واحد', 'Unit owner', 'مالك الوحدة'],
    none: ['هنوز مالکی تعیین نشده است.', 'No owner assigned yet.', 'لم يُعيَّن مالك بعد.'],
    mobile: ['شماره تماس مالک', 'Owner’s mobile number', 'رقم هاتف المالك'],
    assign: ['تعیین مالک', 'Assign owner', 'تعيين المالك'],
    remove: ['حذف مالک', 'Remove owner', 'إزالة المالك'],
    removed: ['مالک حذف شد.', 'Owner removed.', 'تمت إزالة المالك.'],
    // The wording promises an invitation and no more: the person gets the role after accepting,
    // not when this is shown.
    invited: (t, name) =>
      t(
        `دعوتِ مالکیت برای ${name} ارسال شد؛ پس از پذیرش، مالک می‌شود.`,
        `Ownership invite sent to ${name}; they become owner after accepting.`,
        `تم إرسال دعوة الملكية إلى ${name}؛ يصبح مالكًا بعد القبول.`,
      ),
    share: (t, unit, building, link) =>
      t(
        `شما به‌عنوان مالک واحد ${unit} در ${building} دعوت شده‌اید. برای ثبت آن ثبت‌نام کنید: ${link}`,
        `You’ve been invited as the owner of unit ${unit} in ${building}. Sign up to claim it: ${link}`,
        `تمت دعوتك مالكًا للوحدة ${unit} في ${building}. سجّل لإضافتها: ${link}`,
      ),
  },
  resident: {
    title: ['مستأجر واحد', 'Unit tenant', 'مستأجر الوحدة'],
    none: ['هنوز مستأجری تعیین نشده است.', 'No tenant assigned yet.', 'لم يتم تعيين مستأجر بعد.'],
    mobile: ['شماره تماس مستأجر', 'Tenant’s mobile number', 'رقم هاتف المستأجر'],
    assign: ['تعیین مستأجر', 'Assign tenant', 'تعيين مستأجر'],
    remove: ['حذف مستأجر', 'Remove tenant', 'إزالة المستأجر'],
    removed: ['مستأجر حذف شد.', 'Tenant removed.', 'تمت إزالة المستأجر.'],
    invited: (t, name) =>
      t(
        `دعوتِ مستأجری برای ${name} ارسال شد؛ پس از پذیرش، مستأجر می‌شود.`,
        `Tenancy invite sent to ${name}; they become the tenant after accepting.`,
        `تم إرسال دعوة الاستئجار إلى ${name}؛ سيصبح مستأجرًا بعد القبول.`,
      ),
    share: (t, unit, building, link) =>
      t(
        `شما به‌عنوان مستأجر واحد ${unit} در ${building} دعوت شده‌اید. برای ثبت آن ثبت‌نام کنید: ${link}`,
        `You’ve been invited as the tenant of unit ${unit} in ${building}. Sign up to claim it: ${link}`,
        `لقد تمت دعوتك كمستأجر للوحدة ${unit} في ${building}. سجّل للحصول عليها: ${link}`,
      ),
  },
};

export const assignText = (t: Texts, role: UnitRole) => t(...texts[role].assign);

/**
 * The typed number is held by whoever renders this section, who can therefore see a number that
 * was typed but not sent.
 */
interface UnitPersonSectionProps {
  buildingId: string;
  /** The unit as it was when its form opened. */
  opened: BuildingUnit;
  unitRole: UnitRole;
  /** The number that is typed and not invited yet. */
  mobile: string;
  /**
   * Runs on changes of the field, and with an emptied number after a successful invitation. The
   * parent has to store both, or the sent number stays in the field.
   */
  onMobile: (typed: string) => void;
}

/**
 * Shows one of two states for a role: the person who has it, with a button to remove them, or the
 * form for inviting somebody. The unit is looked up by id in the building's current units, so an
 * acceptance switches the state while the form is open. Until that list has loaded, or if the unit
 * is not in it, the unit as it was opened is used.
 */
export function UnitPersonSection({ buildingId, opened, unitRole, mobile, onMobile }: UnitPersonSectionProps) {
  const t = useTexts();
  const { title, none, remove, removed } = texts[unitRole];
  const [busy, setBusy] = useState(false);
  // Somebody may accept while the form is open.
  const unit = useAtomValue(unitsOf(buildingId)).value?.find(({ id }) => id === opened.id) ?? opened;
  // The id decides whether the role is filled. The user's record may be absent even then, in which
  // case the role's label is shown in place of the name.
  const [personId, person] =
    unitRole === 'owner' ? [unit.ownerUserId, unit.ownerUser] : [unit.residentUserId, unit.residentUser];

  // Does not touch the shown person itself: the card returns to inviting once the unit it looks up
  // has no id for this role.
  const takeOut = async () => {
    setBusy(true);
    try {
      await removePerson(buildingId, unit.id, unitRole);
      showToast({ kind: 'success', icon: 'check', title: t(...removed) });
    } catch (error) {
      showErrorToast(error);
    }
    // Reached after success and failure alike, since the catch does not rethrow; otherwise a
    // failed removal would leave the button loading.
    setBusy(false);
  };
  return (
    <TitledCard icon={roles[unitRole].icon} title={t(...title)}>
      {personId ? (
        <div className="flex flex-wrap items-center justify-between gap-8">
          <span className="text-body font-bold">{person?.fullName ?? roles[unitRole].label(t)}</span>
          <AppButton
            icon="person_remove"
            label={t(...remove)}
            loading={busy}
            onPress={() => void takeOut()}
            size="sm"
            variant="ghost"
          />
        </div>
      ) : (
        <div className="flex flex-col gap-10">
          <p className="text-body text-text-muted">{t(...none)}</p>
          <Inviting buildingId={buildingId} mobile={mobile} onMobile={onMobile} unitRole={unitRole} unit={unit} />
        </div>
      )}
    </TitledCard>
  );
}

/**
 * What the form and the link below it both need to know about the place that is offered.
 */
interface InvitedProps {
  buildingId: string;
  unit: BuildingUnit;
  unitRole: UnitRole;
}

type InvitingProps = InvitedProps & Pick<UnitPersonSectionProps, 'mobile' | 'onMobile'>;

/**
 * Keeps the code of the last invitation that needs a link. That state lives as long as this
 * component does, so the link goes away when somebody fills the role and the section stops
 * rendering the form.
 */
function Inviting({ buildingId, unit, unitRole, mobile, onMobile }: InvitingProps) {
  const t = useTexts();
  const { mobile: label, invited } = texts[unitRole];
  const [code, setCode] = useState('');
  const [busy, setBusy] = useState(false);
  // The attempt depends on the typed number and goes to inviteToUnit together with it.
  const opId = useAttempt(mobile);

  // Unlike removePerson above, inviteToUnit reports a failure in its answer, so ok is checked here
  // instead of catching an error.
  const invite = async () => {
    setBusy(true);
    const answer = await inviteToUnit(unit.id, unitRole, mobile, opId);
    // Comes before the check of the answer, so that the button is released on both outcomes.
    setBusy(false);
    // Leaving here keeps the typed number, so the person can try again without typing it anew.
    if (!answer.ok) return showErrorToast(answer.error);
    const { isNotified, name, inviteCode } = answer.value;
    // Somebody who was notified needs no link, so one left from an earlier invitation is taken
    // away. Otherwise the code is kept and the link appears below the button.
    setCode(isNotified ? '' : inviteCode);
    // Empties the parent's state, but mobile in this run still holds the number that was sent,
    // which the message below relies on when the answer has no name.
    onMobile('');
    if (isNotified)
      showToast({ kind: 'success', icon: 'how_to_reg', title: invited(t, name || normalizeIranianPhone(mobile)) });
  };
  return (
    <>
      <MobileField label={t(...label)} onChanged={onMobile} value={mobile} />
      <AppButton
        disabled={!isValidIranianMobile(mobile)}
        icon="person_add"
        label={assignText(t, unitRole)}
        loading={busy}
        onPress={() => void invite()}
        size="sm"
      />
      {code && <InviteLink buildingId={buildingId} code={code} unitRole={unitRole} unit={unit} />}
    </>
  );
}

/**
 * Offers the link for copying or sharing when the invited number could not be notified. The status
 * role lets screen readers announce the box when it appears.
 */
function InviteLink({ buildingId, unit, unitRole, code }: InvitedProps & { code: string }) {
  const t = useTexts();
  // Needed for the shared message alone; while the building is not there, its name is left blank
  // and the link still works.
  const building = useAtomValue(buildingById(buildingId));
  // Resolving the path against the current origin gives a full address, which is needed because it
  // is pasted into other apps.
  const link = new URL(apiPath`/unit-invite/${code}`, location.origin).href;
  return (
    <div className="flex flex-col gap-8 rounded-12 bg-primary/8 p-12" role="status">
      <p className="text-body">
        {t(
          'این شماره هنوز در سامانه ثبت‌نام نکرده است. لینک دعوت را برایش بفرستید تا با همین شماره ثبت‌نام کند و واحد را بپذیرد.',
          'This number isn’t registered yet. Share the invitation link, so that they can sign up with it and accept the unit.',
          'هذا الرقم غير مسجَّل بعد. شارك رابط الدعوة ليسجّل بهذا الرقم ويقبل الوحدة.',
        )}
      </p>
      <p className="text-body break-all text-primary select-all" dir="ltr">
        {link}
      </p>
      <div className="flex flex-wrap gap-8 *:min-w-fit *:flex-1">
        <AppButton
          icon="content_copy"
          label={t('کپی لینک دعوت', 'Copy invitation link', 'نسخ رابط الدعوة')}
          onPress={() => void copyText(link, tr('لینک دعوت کپی شد.', 'Invitation link copied.', 'تم نسخ رابط الدعوة.'))}
          size="sm"
          variant="ghost"
        />
        <AppButton
          icon="share"
          label={t('اشتراک‌گذاری لینک', 'Share link', 'مشاركة الرابط')}
          onPress={() => void shareText(texts[unitRole].share(tr, unit.unitNumber, building?.name ?? '', link))}
          size="sm"
        />
      </div>
    </div>
  );
}
