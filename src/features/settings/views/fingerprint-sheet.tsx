// Signing in by fingerprint: the switch of this phone and the list of all that may do it.
import { useAtom, useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import { authApi, type BiometricCredential, biometricLogin } from '#core/auth/index.ts';
import { haptic } from '#core/platform/phone.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { checkFingerprintProvider, fingerprintDevicesProvider, hasFingerprintProvider } from '../store/fingerprint.ts';

/**
 * Opens a sheet that switches biometric login on or off for this device and lists the registered
 * devices, each with a button to remove it. Enabling, disabling and removing all pass through one
 * helper, run, which locks the controls, reports a failure and then refreshes both the switch and
 * the list. Disabling and removing ask for confirmation first.
 */
export const openFingerprintSheet = () => void showAppSheet(() => <FingerprintSheet />);

/**
 * The support test stands outside FingerprintSettings, so on a device without support that
 * component is never mounted and its providers are not read from here.
 */
function FingerprintSheet() {
  const t = useTexts();
  return (
    <AppSheetFrame title={t('ورود بیومتریک', 'Biometric login', 'تسجيل الدخول البيومتري')}>
      {biometricLogin.isSupported() ? <FingerprintSettings /> : <NotSupported />}
    </AppSheetFrame>
  );
}

/**
 * Takes the place of the switch and the list, so that an unsupported device offers nothing to
 * press.
 */
function NotSupported() {
  const t = useTexts();
  return (
    <div className="flex flex-col items-center gap-12 py-24 text-center text-text-muted">
      <Icon name="no_encryption" size={40} />
      <p className="text-body">
        {t(
          'این دستگاه از ورود بیومتریک پشتیبانی نمی‌کند',
          'This device does not support biometric login',
          'هذا الجهاز لا يدعم تسجيل الدخول البيومتري',
        )}
      </p>
    </div>
  );
}

/**
 * What the switch shows comes from hasFingerprintProvider, not from local state. A refused
 * confirmation or a failed action therefore leaves it showing the stored state.
 */
function FingerprintSettings() {
  const t = useTexts();
  const user = useAtomValue(signedInUserProvider);
  const isOn = useAtomValue(hasFingerprintProvider);
  const check = useSetAtom(checkFingerprintProvider);
  // While there is no value the list counts as empty, and the whole section with its heading is
  // left out.
  const [{ value: devices = [] }, renew] = useAtom(fingerprintDevicesProvider);
  const [busy, setBusy] = useState(false);

  /** Says with `failure` that it did not work, and shows in any case how things stand now. */
  const run = async (action: () => Promise<unknown>, failure: string) => {
    // One flag serves all actions: it makes the switch busy and causes presses on the delete
    // buttons to be ignored, so no second action starts from this sheet meanwhile.
    setBusy(true);
    try {
      await action();
      // The finally block runs before the caller receives this answer. When enable goes on to its
      // success toast, the list has been renewed and the controls are free again.
      return true;
    } catch {
      // The error itself goes no further. Callers learn of it only through the returned false and
      // must not report it a second time.
      showToast({ kind: 'danger', title: failure });
      return false;
    } finally {
      // This runs after a failure as well, since an action may have taken effect in part. The
      // renewal is awaited before busy is cleared, so the controls stay locked until the list is
      // up to date.
      check();
      await renew('now');
      setBusy(false);
    }
  };
  const enable = async () => {
    // Without a signed-in user there is nobody to enrol, and the switch stays off.
    if (!user) return;
    const failure = t('فعال‌سازی ناموفق بود', 'Enabling failed', 'فشل التفعيل');
    // On false, run has already shown the failure toast, so only the success path continues.
    if (!(await run(() => biometricLogin.enroll(user), failure))) return;
    haptic('light');
    const title = t('ورود بیومتریک فعال شد', 'Biometric login enabled', 'تم تفعيل تسجيل الدخول البيومتري');
    showToast({ kind: 'success', icon: 'fingerprint', title });
  };
  const disable = async () => {
    // The question comes before run, so a refusal neither locks the controls nor causes a refresh.
    if (await confirmDisabling())
      await run(biometricLogin.disable, t('عملیات ناموفق بود', 'Operation failed', 'فشلت العملية'));
  };
  // Serves the other devices in the list. It revokes by the record's id and leaves this device's
  // own enrolment alone.
  const remove = async ({ id }: BiometricCredential) => {
    if (!(await confirmRemoval())) return;
    const revoke = async () => {
      const removed = await authApi.deleteBiometricCredential(id);
      // The API returns its failure as a value, while run recognises failure only by an exception.
      // Without this throw a refused removal would pass as a success.
      if (!removed.ok) throw removed.error;
    };
    await run(revoke, t('حذف ناموفق بود', 'Removal failed', 'فشل الحذف'));
  };

  // Read afresh on each render, not subscribed to. The state changes that run makes cause the
  // render which picks up a new or vanished id.
  const ownId = biometricLogin.credentialId();
  return (
    <div className="flex flex-col gap-16 pb-8">
      <div className="rounded-16 border border-border px-14 py-8">
        <SwitchRow
          // Until it is known how things stand, there is nothing to switch.
          busy={busy || isOn === undefined}
          onChanged={(on) => void (on ? enable() : disable())}
          title={t('ورود با اثر انگشت / چهره', 'Sign in with fingerprint / face', 'تسجيل الدخول بالبصمة / الوجه')}
          value={isOn ?? false}
        />
      </div>
      {devices.length > 0 && (
        <section>
          <h3 className="px-4 pb-8 text-label font-bold text-text-muted">
            {t('دستگاه‌های ثبت‌شده', 'Registered devices', 'الأجهزة المسجّلة')}
          </h3>
          <GroupedListCard>
            {devices.map((device) => {
              // The match is made on credentialId, whereas id serves for deletion and as the key.
              // The answer decides what the delete button does: the row of this device goes
              // through disable, just like the switch, and any other row through remove.
              const isOwn = device.credentialId === ownId;
              return (
                <DeviceRow
                  device={device}
                  isOwn={isOwn}
                  key={device.id}
                  onRemove={() => !busy && void (isOwn ? disable() : remove(device))}
                />
              );
            })}
          </GroupedListCard>
        </section>
      )}
    </div>
  );
}

interface DeviceRowProps {
  device: BiometricCredential;
  isOwn: boolean;
  onRemove: () => void;
}

/**
 * Knows nothing of busy or of the two ways to remove; the parent settles both inside onRemove.
 */
function DeviceRow({ device, isOwn, onRemove }: DeviceRowProps) {
  const t = useTexts();
  // An empty device name also falls back to the general word.
  const name = device.deviceName || t('دستگاه', 'Device', 'جهاز');
  return (
    <div className="flex items-center gap-12 py-8 ps-14 pe-6">
      <Icon className="text-icon-muted" name="smartphone" size={22} />
      <div className="whole-words">
        <p className={`text-body font-semibold ${isOwn ? 'text-primary' : ''}`}>
          {name} {isOwn && t('(این دستگاه)', '(this device)', '(هذا الجهاز)')}
        </p>
        {device.platform && <p className="text-caption text-text-muted">{device.platform}</p>}
      </div>
      <IconActionButton
        color={colorOf('danger')}
        icon="delete_outline"
        label={t('حذف دستگاه', 'Remove device', 'إزالة الجهاز')}
        onPress={onRemove}
      />
    </div>
  );
}

/**
 * Resolves to the person's answer, which the caller tests for truth. It takes its texts from tr
 * and not from useTexts, because it runs in an event handler, where hooks are not allowed.
 */
const confirmDisabling = () =>
  showConfirmSheet({
    title: tr('غیرفعال‌سازی ورود بیومتریک؟', 'Disable biometric login?', 'تعطيل تسجيل الدخول البيومتري؟'),
    confirmLabel: tr('غیرفعال‌سازی', 'Disable', 'تعطيل'),
    icon: 'fingerprint',
    destructive: true,
  });

/**
 * Asks about a device other than this one; removing this one leads to the question above instead.
 */
const confirmRemoval = () =>
  showConfirmSheet({
    title: tr('حذف این دستگاه؟', 'Remove this device?', 'إزالة هذا الجهاز؟'),
    confirmLabel: tr('حذف دستگاه', 'Remove device', 'إزالة الجهاز'),
    icon: 'delete_outline',
    destructive: true,
  });
