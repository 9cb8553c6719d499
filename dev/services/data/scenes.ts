const ORANGE = '#F89920'
const CREAM = '#FFE9C4'
const NIGHT = '#08242B'

export const svg = (content: string, viewBox = '0 0 960 540') =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${viewBox}">${content}</svg>`

const shape = (fill: string, outline: string) => `<path fill="${fill}" d="${outline}"/>`

const sky = (middle: string, horizon: string) => `
  <linearGradient id="sky" x2="0" y2="1">
    <stop stop-color="#0B333C"/><stop offset=".42" stop-color="${middle}"/>
    <stop offset=".78" stop-color="${horizon}"/>
  </linearGradient>
  <rect width="960" height="540" fill="url(#sky)"/>`

export const sun = (x: number, y: number, radius: number, fill = ORANGE) =>
  [2.5, 1.9, 1.4, 1]
    .map(
      (scale) =>
        `<circle cx="${x}" cy="${y}" r="${radius * scale}" fill="${fill}" opacity="${scale > 1 ? 0.12 : 1}"/>`,
    )
    .join('')

const stars = Array.from(
  { length: 46 },
  (_, n) =>
    `<circle cx="${(n * n * 37 + n * 211) % 960}" cy="${(n * n * 13 + n * 67) % 290}" r="${1 + (n % 3) * 0.6}" fill="${CREAM}" opacity=".7"/>`,
).join('')

const cross = (x: number, foot: number, scale: number) =>
  `<path fill="${NIGHT}" transform="translate(${x} ${foot}) scale(${scale})" d="M-6 0v-92h-32v-12h32v-34h12v34h32v12H6V0z"/>`

const cypress = (x: number, foot: number, scale: number) =>
  `<path fill="${NIGHT}" transform="translate(${x} ${foot}) scale(${scale})" d="M-3 0v-14c-22-8-14-62 3-106 17 44 25 98 3 106V0z"/>`

export const dawn = sky('#1D6A70', '#F6BE72')
const night = sky('#0F434D', '#26797C') + stars

const farHills = shape('#1F6B6E', 'M0 370q140-80 300-20t330 10 330-40v220H0z')
const nearHills = shape('#124A52', 'M0 420q200-60 420 0t540-30v150H0z')
const ground = shape(NIGHT, 'M0 470q240-30 480 10t480-10v70H0z')
export const land = farHills + nearHills + ground + cypress(150, 470, 1.2) + cypress(196, 470, 0.8)

const mountains =
  shape('#1A5F66', 'M0 400l150-130 110 80 170-170 180 180 120-100 230 150v130H0z') +
  shape('#124A52', 'M0 440l90-60 170 70 200-90 220 100 160-80 120 50v110H0z')

const openBook =
  shape(ORANGE, 'M290 330v132q110-14 190 16 80-30 190-16V330z') +
  shape(CREAM, 'M480 335q-70-48-174-28v138q104-14 174 22z') +
  shape('#FFF7E8', 'M480 335q70-48 174-28v138q-104-14-174 22z') +
  [0, 26, 52, 78]
    .map(
      (drop) =>
        `<path fill="none" stroke="#1D6A70" stroke-width="5" stroke-linecap="round" opacity=".5" d="M330 ${335 + drop}q70-8 126 20m48 0q56-28 126-20"/>`,
    )
    .join('')

const boat =
  shape('#124A52', 'M0 372h960v168H0z') +
  [150, 110, 76, 44]
    .map(
      (width, n) =>
        `<rect x="${590 - width / 2}" y="${386 + n * 22}" width="${width}" height="6" rx="3" fill="${ORANGE}" opacity="${0.8 - n * 0.15}"/>`,
    )
    .join('') +
  shape(CREAM, 'M408 225q78 80 76 178h-76zM396 262v141h-70q40-60 70-141z') +
  shape(NIGHT, 'M399 212h6v202h105q-16 42-56 42H350q-40 0-56-42h105z')

const stable =
  sun(480, 130, 26, CREAM) +
  shape(CREAM, 'M480 50l11 69 55 11-55 11-11 100-11-100-55-11 55-11z') +
  farHills +
  nearHills +
  shape(NIGHT, 'M480 300l140 84-8 13-22-12v125H370V385l-22 12-8-13z') +
  shape(ORANGE, 'M436 476v-62a44 44 0 0 1 88 0v62z') +
  ground

/** The subject of each scene is centred, so that a square crop keeps it. */
export const scenes = {
  book: night + sun(480, 250, 88) + farHills + nearHills + ground + openBook,
  crosses:
    dawn +
    sun(480, 290, 100) +
    farHills +
    shape(NIGHT, 'M0 520q220-20 330-90 150-80 300 0 110 70 330 90v20H0z') +
    cross(480, 400, 1.35) +
    cross(372, 420, 0.85) +
    cross(588, 420, 0.85),
  path:
    dawn +
    sun(520, 320, 64) +
    farHills +
    nearHills +
    shape('#F6BE72', 'M520 374q-90 26-20 58 60 34-150 108h190q130-86 10-116-80-24-22-50z') +
    cypress(310, 480, 1.3) +
    cypress(700, 470, 1),
  mountains: night + sun(620, 150, 44) + mountains + ground,
  sunrise: dawn + sun(480, 320, 84) + land,
  stable: night + stable,
  boat:
    dawn +
    sun(590, 330, 70) +
    shape('#1F6B6E', 'M0 374v-50q150-70 380 50zm700 0q140-70 260-60v60z') +
    boat,
}

export const logo = svg(
  `<rect width="96" height="96" rx="20" fill="#0B333C"/><circle cx="48" cy="40" r="17" fill="${ORANGE}"/>` +
    shape(CREAM, 'M48 54q-12-10-30-6v24q18-4 30 6 12-10 30-6V48q-18-4-30 6z'),
  '0 0 96 96',
)
