// The card that opens every invitation.
import { Button } from 'react-aria-components/Button';
import type { Texts } from '#core/model/language.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { HeroCard } from '#core/ui/cards/accent-surfaces.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { copyText } from '#core/ui/messages/sharing.ts';
import { lightColors } from '#core/ui/theme/palette.ts';

/**
 * Takes the texts as an argument instead of calling the hook, so it can be used inside any
 * component's JSX. Group invitations pass a title of their own.
 */
export const invitationTitle = (t: Texts) => t('دعوت به وارنو', 'Invitation to Varnu', 'دعوة إلى وارنو');

/** Comes back to the invitation once somebody has signed in. */
export const signInForInvitation = (code: string) =>
  goToRoute(`/auth/login?from=${encodeURIComponent(`/invite/${encodeURIComponent(code)}`)}`);

interface GreetingProps {
  icon: IconName;
  title: string;
  headline: string;
  body: string;
  /** Shown for copying. */
  code?: string;
}

/**
 * Without a code, or with an empty one, the pill is left out. The friend invitation passes its
 * code; the views for a failed or unknown invitation write it below the card instead.
 */
export const Greeting = ({ icon, title, headline, body, code }: GreetingProps) => (
  <HeroCard padding="flex flex-col gap-14 p-20" seedColor={lightColors.primary}>
    <p className="flex items-center gap-12 text-body font-bold">
      <span className="grid size-44 shrink-0 place-items-center rounded-12 bg-white/16">
        <Icon name={icon} size={24} />
      </span>
      {title}
    </p>
    <h1 className="text-headline font-black">{headline}</h1>
    <p className="text-body-large opacity-90">{body}</p>
    {code && <CodePill code={code} />}
  </HeroCard>
);

/**
 * The code is shown in upper case but copied as it was passed in: "ab12" reads AB12 here and lands
 * on the clipboard as "ab12". The bdi with its fixed direction keeps the characters in order
 * within Persian and Arabic text.
 */
function CodePill({ code }: { code: string }) {
  const t = useTexts();
  return (
    <Button
      className="flex items-center gap-8 self-start rounded-full bg-white/16 px-14 py-8 text-body"
      onPress={() => void copyText(code, tr('کد دعوت کپی شد', 'Invite code copied', 'تم نسخ رمز الدعوة'))}
    >
      {t('کد دعوت', 'Invite code', 'رمز الدعوة')}
      <bdi className="font-black tracking-[2px]" dir="ltr">
        {code.toUpperCase()}
      </bdi>
      <Icon name="content_copy" size={16} />
    </Button>
  );
}
