// The first step of every flow that needs messages: why, the question, and after a refusal the way through the phone.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { ToneNoteRow } from '#core/ui/cards/accent-surfaces.tsx';
import { FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { smsAccessProvider } from '../../store/access.ts';
import { brandOfMaker, guideOf } from './phone-guides.ts';
import { PrivacyPoints } from './privacy-points.tsx';
import { usePermissionRequest } from './use-permission-request.ts';

/**
 * Asks for the permission as one step of a flow, and has two faces chosen by wasRefused. The first
 * gives the reason with the privacy points; after a refusal the second lists the menu steps for
 * the maker of this phone. Both share one request and one busy state from usePermissionRequest, so
 * the person can try again from either.
 */
export interface PermissionStepProps {
  /** What it is good for in this flow. */
  body: string;
  /** Where the flow begins with it: the page that says what the flow is about asks, too. */
  opening?: { readonly title: string; readonly label: string };
  /**
   * Handed to usePermissionRequest and not called here, so the hook decides when the flow goes on.
   */
  onGranted: () => void;
  /**
   * Behind the second button on both faces, so it has to suit a person who was never asked as well
   * as one who refused.
   */
  onLater: () => void;
}

export function PermissionStep({ body, opening, onGranted, onLater }: PermissionStepProps) {
  const t = useTexts();
  const { maker } = useAtomValue(smsAccessProvider);
  const { busy, wasRefused, request, label, icon } = usePermissionRequest(onGranted);
  if (!wasRefused) {
    // The label of opening comes first. Without one, the hook's own label is used if its icon is
    // 'settings', since “Allow” would not fit a button that leads there; otherwise it says
    // “Allow”. With an opening the button has no icon.
    return (
      <FlowQuestion
        body={body}
        busy={busy}
        icon="sms"
        scene={{ name: 'smsInbox', floats: true }}
        label={opening?.label ?? (icon === 'settings' ? label : t('اجازه می‌دهم', 'Allow', 'أسمح'))}
        labelIcon={opening ? undefined : icon}
        onAnswer={request}
        onOther={onLater}
        title={
          opening?.title ?? t('اول، اجازه‌ی خواندنِ پیامک', 'First, permission to read SMS', 'أولًا، إذن قراءة الرسائل')
        }
      >
        <PrivacyPoints />
        {opening && (
          <p className="text-center text-caption opacity-80">
            {t(
              `با «${opening.label}»، گوشی اجازه‌ی خواندنِ پیامک را از تو می‌پرسد.`,
              `“${opening.label}” makes your phone ask whether Varnu may read messages.`,
              `عند الضغط على «${opening.label}» يسألك هاتفك عن إذن قراءة الرسائل.`,
            )}
          </p>
        )}
      </FlowQuestion>
    );
  }
  // From here on body and opening no longer matter. Of each menu step only the text is shown,
  // without the note and the drawing that the enable screen adds.
  return (
    <FlowQuestion
      body={t(
        'اجازه داده نشد. از تنظیماتِ گوشی دسترسیِ «پیامک» را برای وارنو روشن کن و برگرد؛ بقیه‌اش با ما.',
        'Permission wasn’t granted. Turn on the “SMS” permission for Varnu in phone settings and come back; we’ll take it from there.',
        'لم يُمنح الإذن. فعّل إذن «الرسائل» لوارنو من إعدادات الهاتف ثم عُد؛ والباقي علينا.',
      )}
      busy={busy}
      icon="sms_failed"
      scene={{ name: 'security', floats: true, share: 0.2 }}
      label={label}
      labelIcon={icon}
      onAnswer={request}
      onOther={onLater}
      title={t(
        'بدونِ این اجازه، اتصال کار نمی‌کند',
        'Without this permission, linking can’t work',
        'بدون هذا الإذن، لا يمكن الربط',
      )}
    >
      <div className="flex flex-col gap-8">
        {guideOf(brandOfMaker(maker)).steps.map(({ text }) => (
          <ToneNoteRow icon="touch_app" key={text[1]} text={t(...text)} />
        ))}
      </div>
    </FlowQuestion>
  );
}
