// Whether the assistant answers anybody at all.
import { useState } from 'react';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { type Switches, setSwitch } from '../../store/overview.ts';
import { useMayTeach } from '../use-may-teach.ts';

/**
 * Built with tr and not with useTexts, since it runs from a press handler, where hooks can't be
 * called. PowerCard goes on only when the sheet resolves to something truthy.
 */
const isSure = () =>
  showConfirmSheet({
    title: tr('خاموش کردن دستیار', 'Turn the assistant off', 'إيقاف المساعد'),
    message: tr(
      'دستیار برای همه‌ی کاربران خاموش می‌شود و دکمه‌هایش در برنامه ناپدید می‌شوند.',
      'The assistant goes off for every user and its buttons disappear from the app.',
      'سيتوقف المساعد لجميع المستخدمين وتختفي أزراره من التطبيق.',
    ),
    confirmLabel: tr('خاموش کردن دستیار', 'Turn the assistant off', 'إيقاف المساعد'),
    destructive: true,
  });

/**
 * Whether the assistant is on comes from the props alone, and only the wait is local state. A
 * press therefore changes no colour or label by itself: the card turns when its parent hands it
 * new switches.
 */
export function PowerCard({ switches: { enabled, model } }: { switches: Switches }) {
  const t = useTexts();
  const mayTeach = useMayTeach();
  const [isBusy, setBusy] = useState(false);
  const toggle = async () => {
    // Only turning off asks first: with enabled false the left side fails and no sheet opens. A
    // refusal returns before setBusy(true), so the button doesn't show as loading while the sheet
    // is open.
    if (enabled && !(await isSure())) return;
    setBusy(true);
    // Sends the opposite of what this render showed, so an assistant drawn as on is sent false. A
    // refusal by the server arrives as an answer with ok false, and the busy mark is lifted after
    // it just as after a success.
    const answer = await setSwitch('assistant.enabled', !enabled);
    if (!answer.ok) showErrorToast(answer.error);
    setBusy(false);
  };
  return (
    <AppCard padding="flex flex-col gap-10 p-16" raised={false}>
      <p
        className={`flex items-center gap-10 text-title-medium font-bold ${enabled ? 'text-success' : 'text-warning'}`}
      >
        <Icon className="shrink-0" name={enabled ? 'check_circle' : 'pause'} size={22} />
        {enabled
          ? t('روشن؛ به کاربران جواب می‌دهد', 'On: answering users', 'مفعّل؛ يجيب المستخدمين')
          : t('خاموش؛ به هیچ کاربری جواب نمی‌دهد', 'Off: not answering anyone', 'متوقف؛ لا يجيب أحدًا')}
      </p>
      {model && (
        <p className="text-caption text-text-muted">
          {t('مدل', 'Model', 'النموذج')}: <bdi>{model}</bdi>
        </p>
      )}
      {mayTeach && (
        <AppButton
          label={
            enabled
              ? t('خاموش کردن دستیار', 'Turn the assistant off', 'إيقاف المساعد')
              : t('روشن کردن دستیار', 'Turn the assistant on', 'تشغيل المساعد')
          }
          loading={isBusy}
          onPress={() => void toggle()}
          variant={enabled ? 'danger' : 'primary'}
        />
      )}
    </AppCard>
  );
}
