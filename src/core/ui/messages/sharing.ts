// Hands things to other apps: through the phone's share sheet or, where there is none, the way that browsers have.
import { tr } from '#core/state/language.ts';
import { showFailureToast, showToast } from './toast.tsx';

/** Whether the share sheet took care of it. Should follow a tap at once: the browser allows sharing only then. */
async function offer(parcel: ShareData): Promise<boolean> {
  if (!navigator.canShare?.(parcel)) return false;
  try {
    await navigator.share(parcel);
  } catch (error) {
    const { name } = error as DOMException;
    // The tap lies too far back, as after making a long file.
    if (name === 'NotAllowedError') return false;
    // Turning back from the share sheet is no failure.
    if (name !== 'AbortError') throw error;
  }
  return true;
}

/** Saves the file where it cannot be shared. */
export async function shareFile(file: File, text?: string): Promise<void> {
  if (!(await offer({ files: [file], text }))) saveFile(file);
}

/** Among the phone's downloads. The browser does not tell what became of it, but says so itself. */
export function saveFile(file: File) {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}

/** Copies the text where it cannot be shared. */
export async function shareText(text: string): Promise<void> {
  if (!(await offer({ text }))) await copyText(text);
}

/** @param copied what the person reads then, such as "Phone number copied" */
export async function copyText(text: string, copied = tr('کپی شد', 'Copied', 'تم النسخ')): Promise<void> {
  try {
    await navigator.clipboard.writeText(text);
  } catch {
    return showFailureToast();
  }
  showToast({ kind: 'success', icon: 'content_copy', title: copied });
}
