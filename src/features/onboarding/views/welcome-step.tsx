// How the person came to know the app.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { looksUnnamed, registrationProvider } from '#core/auth/index.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { SurfaceCard } from '#core/ui/cards/accent-surfaces.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { acquisitionSources } from '../logic/acquisition-source.ts';
import { saveSource } from '../store/waiting-answers.ts';
import { StepPage, type StepProps } from './step-page.tsx';

export interface WelcomeStepProps extends StepProps {
  /**
   * Affects only the label and icon of the main button; where that button leads is decided by
   * onNext.
   */
  isLast: boolean;
  /** Absent while there are questions that everybody answers. */
  onSkipAll: (() => void) | undefined;
}

/**
 * Asks for the source only while the registration says it is needed. Otherwise the step is just a
 * greeting with a larger scene, and its buttons work at once.
 */
export function WelcomeStep({ isLast, onNext, onSkipAll }: WelcomeStepProps) {
  const t = useTexts();
  const firstName = useAtomValue(signedInUserProvider)?.firstName ?? '';
  const needsSource = useAtomValue(registrationProvider)?.needsSource ?? false;
  // Undefined until the first chip is tapped. Tapping the chosen chip sets the same key again, so
  // an answer can be changed but not taken back.
  const [source, setSource] = useState<string>();
  // Kept when another chip is chosen and the field disappears, so the text is there again on
  // returning to 'other'. thenGo sends it along only for 'other'.
  const [detail, setDetail] = useState('');
  const [busy, setBusy] = useState(false);

  // Wraps a way out of the step so that the answer is saved before it is taken. Both buttons go
  // through it, so skipping all the rest still keeps a chosen source.
  const thenGo = (go: () => void) => async () => {
    if (needsSource && source) {
      setBusy(true);
      // A false result does not hold anybody up: the toast tells of it and go() follows all the
      // same. tellLater is declared further down, which works because this runs on a press, after
      // the render has set it.
      if (!(await saveSource(source, source === 'other' ? detail.trim() : ''))) tellLater();
    }
    go();
  };
  const tellLater = () =>
    showToast({
      kind: 'info',
      icon: 'cloud_off',
      title: t(
        'ذخیره نشد؛ بعداً خودکار دوباره تلاش می‌کنیم.',
        'Couldn’t save; we’ll retry automatically later.',
        'تعذّر الحفظ؛ سنعيد المحاولة تلقائيًا لاحقًا.',
      ),
    });
  // While a needed source is not chosen, the main button has no action and the skip button is left
  // out. The detail for 'other' is optional and not checked here.
  const canGo = !needsSource || source !== undefined;
  return (
    <StepPage
      body={
        needsSource
          ? t('چطور با وارنو آشنا شدی؟', 'How did you hear about Varnu?', 'كيف تعرّفت على وارنو؟')
          : t('حساب‌وکتابِ پولت، خودکار و بی‌دردسر.', 'Your money, tracked automatically.', 'أموالك، تُتابَع تلقائيًا.')
      }
      busy={busy}
      icon="waving_hand"
      scene={{ name: 'mood', floats: true, facts: { tone: 'success' }, share: needsSource ? 0.22 : 0.36 }}
      primary={{
        label: isLast ? t('بریم خونه', 'Go home', 'إلى الرئيسية') : t('بزن بریم', 'Let’s go', 'هيا بنا'),
        icon: isLast ? 'home' : undefined,
        onPress: canGo ? thenGo(onNext) : undefined,
      }}
      secondary={
        onSkipAll && canGo ? { label: t('رد کردنِ همه', 'Skip all', 'تخطَّ الكل'), onPress: thenGo(onSkipAll) } : undefined
      }
      title={
        looksUnnamed(firstName)
          ? t('سلام! به وارنو خوش اومدی', 'Hi! Welcome to Varnu', 'مرحبًا! أهلًا بك في وارنو')
          : t(`خوشبختم ${firstName}!`, `Nice to meet you, ${firstName}!`, `تشرّفنا يا ${firstName}!`)
      }
    >
      {needsSource && (
        <SurfaceCard radius={20}>
          <div className="flex flex-wrap justify-center gap-8">
            {acquisitionSources(t).map(({ key, icon, label }) => (
              <ChoiceChip
                icon={icon}
                key={key}
                label={label}
                onPress={() => setSource(key)}
                selected={key === source}
              />
            ))}
          </div>
        </SurfaceCard>
      )}
      {source === 'other' && (
        <AppTextField
          inputFormatters={[(text) => text.slice(0, 400)]}
          label={t('کجا؟ (اختیاری)', 'Where? (optional)', 'أين؟ (اختياري)')}
          onChanged={setDetail}
          value={detail}
        />
      )}
    </StepPage>
  );
}
