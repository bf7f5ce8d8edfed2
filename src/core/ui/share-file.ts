// Hands a file to the phone's share sheet, or saves it where there is none.

/** Should follow a tap at once: the browser allows sharing only then. */
export async function shareFile(file: File, text?: string): Promise<void> {
  const parcel = { files: [file], text };
  if (navigator.canShare?.(parcel)) {
    try {
      return await navigator.share(parcel);
    } catch (error) {
      const { name } = error as DOMException;
      // Turning back from the share sheet is no failure.
      if (name === 'AbortError') return;
      // The tap lies too far back, as after making a long file: saving is always allowed.
      if (name !== 'NotAllowedError') throw error;
    }
  }
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}
