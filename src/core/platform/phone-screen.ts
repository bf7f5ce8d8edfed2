// What the phone's own system shows above the app: messages as they arrive, and questions before it hands something
// out. A browser has no such system, so this draws it. A test answers through `varnuPhone.screen`.
import { phone } from './phone.ts';

export const phoneScreen = {
  /** When set, every question is answered so, without being shown. */
  answer: undefined as boolean | undefined,
};
Object.assign(phone, { screen: phoneScreen });

const panel =
  'm-auto w-[calc(100%-32px)] max-w-380 rounded-24 border border-border bg-surface p-20 text-text shadow-message';
const button = 'min-h-44 rounded-12 px-16 font-bold text-label';

const answers = {
  widget: {
    fa: ['افزودن', 'انصراف'],
    en: ['Add', 'Cancel'],
    ar: ['إضافة', 'إلغاء'],
  },
  permission: {
    fa: ['اجازه دادن', 'اجازه ندادن'],
    en: ['Allow', 'Deny'],
    ar: ['سماح', 'رفض'],
  },
  fingerprint: {
    fa: ['اثر انگشت', 'انصراف'],
    en: ['Use fingerprint', 'Cancel'],
    ar: ['بصمة الإصبع', 'إلغاء'],
  },
};

/** The phone speaks the language of the page. */
export const inPageLanguage = <T>(texts: { readonly fa: T; readonly en: T; readonly ar: T }): T =>
  texts[document.documentElement.lang.slice(0, 2) as keyof typeof texts] ?? texts.fa;

/** Asks as the system would; anything but a yes is a no. */
export function askOnPhone(question: keyof typeof answers, title: string): Promise<boolean> {
  if (phoneScreen.answer !== undefined) return Promise.resolve(phoneScreen.answer);
  const [yes, no] = inPageLanguage(answers[question]);
  const dialog = element('dialog', `${panel} backdrop:bg-scrim-strong`);
  dialog.ariaLabel = title;
  // An open sheet makes everything else inert.
  dialog.dataset.reactAriaTopLayer = 'true';
  const choices = element('form', 'flex justify-end gap-8 pt-20');
  choices.method = 'dialog';
  const agree = element('button', `${button} text-primary`, yes);
  agree.value = 'yes';
  choices.append(element('button', `${button} text-text-muted`, no), agree);
  dialog.append(element('p', 'text-title', title), choices);
  document.body.append(dialog);
  dialog.showModal();
  return new Promise((resolve) => {
    dialog.onclose = () => {
      dialog.remove();
      resolve(dialog.returnValue === 'yes');
    };
  });
}

export interface PhoneMessage {
  readonly title: string;
  readonly text: string;
  readonly actions?: readonly { readonly label: string; readonly run: () => void }[];
  /** What a tap on it does. With it the message can also be put away. */
  readonly onPress?: () => void;
}

const closeLabel = { fa: 'بستن', en: 'Close', ar: 'إغلاق' };

/** Shows a message at the top of the screen until it is answered, or until the returned function takes it away. */
export function showOnPhone({ title, text, actions = [], onPress }: PhoneMessage): () => void {
  const banner = element('div', `${panel} pointer-events-auto my-0 px-16 py-12`);
  const remove = () => banner.remove();
  const choice = (label: string, run: () => void, look: string) => {
    const made = element('button', look, label);
    made.onclick = () => {
      remove();
      run();
    };
    return made;
  };
  const content = onPress ? choice('', onPress, 'block w-full text-start') : element('div', '');
  content.append(
    element('span', 'block font-bold text-caption', title),
    element('span', 'block whitespace-pre-line pt-4 text-caption text-text-secondary [unicode-bidi:plaintext]', text),
  );
  const answers = element('div', '-mx-12 flex flex-wrap');
  answers.append(...actions.map(({ label, run }) => choice(label, run, `${button} text-primary`)));
  if (onPress) answers.append(choice(inPageLanguage(closeLabel), () => {}, `${button} ms-auto text-text-muted`));
  banner.role = 'status';
  banner.append(content, answers);
  tray().append(banner);
  return remove;
}

/** Holds the messages one below the other, also above an open sheet. */
function tray(): HTMLElement {
  const standing = document.querySelector<HTMLElement>('[data-phone-tray]');
  if (standing) return standing;
  const made = element('div', 'pointer-events-none fixed inset-x-0 top-12 z-80 flex flex-col gap-8');
  made.dataset.phoneTray = '';
  made.dataset.reactAriaTopLayer = 'true';
  document.body.append(made);
  return made;
}

function element<K extends keyof HTMLElementTagNameMap>(tag: K, className: string, text = '') {
  const made = document.createElement(tag);
  made.className = className;
  made.textContent = text;
  return made;
}
