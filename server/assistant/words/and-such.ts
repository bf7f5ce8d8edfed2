// "قسط و چک و اینا", "rent, installments and so on": what was named stands for all of its like.

const such =
  /(?:^|\s)و\s?(?:اینا|اینها|غیره|بقیه(?:ش|شون)?|هر ?چی(?:ز|زی)?|همه ?چی(?:ز)?|(?:از )?(?:این|اون) (?:چیزا|چیزها|حرفا|جور چیزا))(?!\p{L})|\b(?:and so on|and such|and the like|and everything|and all that|etc)\b|(?<!\p{L})(?:وغيرها|وغيره|وهيك|إلخ|الخ|وكل شي|وكل شيء|وهالأشياء)(?!\p{L})/iu;

export const isForExample = (text: string): boolean => such.test(text.replaceAll('\u200c', ' '));
