// The society's edition has the version code "JXR" in every id, but is shown as "ESV".

export const changeJXRToESV = <Code>(code: Code) => (code === 'JXR' ? 'ESV' : code)

export const changeJXRToESVParagraph = (text: string) => text.replace('JXR', 'ESV')

export const changeESVToJXRParagraph = (text: string) => text.replace('ESV', 'JXR')
